global using Courtlark.Engine;
global using Courtlark.Match;
