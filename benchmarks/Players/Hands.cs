using System.Numerics;
using Courtlark.Client;
using Courtlark.Match;

namespace Courtlark.Benchmarks.Players;

enum Button { J, K, L, U, I, None }

/// <summary>What the fingers do in a step. The way is on the court: x to the right, y towards the rim.</summary>
readonly record struct Keys(Vector2 Way, Button Button = Button.None);

/// <summary>Turns keys into an input word as the client does: a button gives the first valid command that it offers.</summary>
sealed class Hands
{
    /// <summary>Metres to go below which the stick is let go.</summary>
    const float NO_WAY = 0.35f;

    static List<KeySetting> Buttons => ConfigManager.Instance.GetConfig<KeySettingConfig>().KeySettings;

    readonly List<int> valid = [];

    public void Look(GameMatch match, Player own)
    {
        valid.Clear();
        new ValidCommands(match, own, valid).Collect(match.mCurScene.mBall);
    }

    public Command Press(Button button, Player own)
    {
        if (button != Button.None)
            foreach (var command in valid)
                if (Buttons[(int)button].Offers((Command)command, own.m_position))
                    return (Command)command;
        return Command.None;
    }

    /// <summary>The keyboard knows eight directions.</summary>
    public static InputDirection Steer(Vector2 way) => way.Length() < NO_WAY ? InputDirection.None
        : (InputDirection)(((int)MathF.Round(MathF.Atan2(way.X, way.Y) / MathF.PI * 4) + 8) % 8 * 2 + 1);
}
