using System.Globalization;
using Courtlark.Engine;
using Courtlark.Game;

App.Start(new(Title: "Courtlark"));
// "--picture FILE SECONDS players EYE TARGET CLIP[@TIME].." looks at bodies and clips.
if (args is [_, _, _, "players", var eye, var target, .. var clips])
    LineUp.Build(eye, target, clips);
else
    Gallery.Build();
// Without a display nobody closes the window: "--picture FILE SECONDS" ends by itself and leaves what it showed.
if (args is ["--picture", var file, var seconds, ..])
    Gallery.EndWith(file, float.Parse(seconds, CultureInfo.InvariantCulture));
App.Run();
App.Stop();
