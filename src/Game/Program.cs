using Courtlark.Engine;
using Courtlark.Game;

App.Start(new(Title: "Courtlark"));
if (args is ["--players", var away, var height, .. var clips])
    LineUp.Build(clips[2..], float.Parse(away), float.Parse(height));
else
    Gallery.Build();
// Without a display nobody closes the window: "--picture FILE SECONDS" ends by itself and leaves what it showed.
if (args is ["--picture", var file, var seconds] or ["--players", _, _, var file, var seconds, ..])
    Gallery.EndWith(file, float.Parse(seconds));
App.Run();
App.Stop();
