using System.Globalization;

namespace Courtlark.Engine;

/// <summary>
/// The states of an animator, one a line; the first begins. A state plays the clip of its name beside the file.
/// <code>
/// Idle       loop
/// EventAnim  on EventTrigger  then Idle      begins with a trigger; another state follows at its end
/// Open       when IsOpen=1  fade .2          while a value is set; comes in over that many seconds
/// Turned     from Open  on Turn  speed .5
/// </code>
/// </summary>
sealed class StateMachine : Asset
{
    public required string Folder { get; init; }
    public required IReadOnlyList<State> States { get; init; }

    public State? Find(string name)
    {
        foreach (var state in States)
            if (state.Name == name)
                return state;
        return null;
    }

    public static StateMachine Read(string text, string file)
    {
        var states = new List<State>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = ClipReader.Words(line);
            if (words.Count == 0)
                continue;
            var state = new State(words[0]);
            for (var i = 1; i < words.Count; i++)
            {
                var value = i + 1 < words.Count ? words[i + 1] : "";
                switch (words[i])
                {
                    case "loop":
                        state.Wrap = Wrap.Loop;
                        continue;
                    case "on" when value != "":
                        state.Trigger = value;
                        break;
                    case "from" when value != "":
                        state.From = value;
                        break;
                    case "then" when value != "":
                        state.Next = value;
                        break;
                    case "when" when value.Split('=') is [var name, var wanted] && Parse(wanted, out var number_):
                        state.Value = (name, number_);
                        break;
                    case "fade" when Parse(value, out var seconds):
                        state.Fade = seconds;
                        break;
                    case "speed" when Parse(value, out var speed):
                        state.Speed = speed;
                        break;
                    default:
                        Log.Error($"{file} line {number}: '{words[i]} {value}' should be loop, on TRIGGER, when VALUE=1, from STATE, then STATE, fade SECONDS or speed FACTOR");
                        break;
                }
                i++;
            }
            states.Add(state);
        }
        return new() { Folder = Path.GetDirectoryName(file)?.Replace('\\', '/') ?? "", States = states };

        static bool Parse(string text, out float number) => float.TryParse(text, CultureInfo.InvariantCulture, out number);
    }

    public sealed record State(string Name)
    {
        public Wrap Wrap { get; set; }
        public string? Trigger { get; set; }
        public (string Name, float Wanted)? Value { get; set; }
        public string? From { get; set; }
        public string? Next { get; set; }
        public float Fade { get; set; } = 0.1f;
        public float Speed { get; set; } = 1;
    }
}
