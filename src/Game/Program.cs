using Courtlark.Engine;
using Courtlark.Game;

App.Start(new(Title: "Courtlark"));
if (Environment.GetEnvironmentVariable("Q") is { } q) App.Quality = int.Parse(q);
Gallery.Build();
// Without a display nobody closes the window: "--picture FILE SECONDS" ends by itself and leaves what it showed.
if (args is ["--picture", var file, var seconds])
    Gallery.EndWith(file, float.Parse(seconds));
App.Run();
App.Stop();
