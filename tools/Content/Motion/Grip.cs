using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>The ball in the hands over time, as the chest sees it, and how each hand lies on it.</summary>
sealed class Grip
{
    /// <summary>Held balls are measured from between the shoulders.</summary>
    public static readonly Vector3 Origin = new(0, 1.49f, -.01f);

    /// <summary>Seconds in which a hand comes to the ball or leaves it, and lets go of a ball that flies off.</summary>
    const float TAKE_TIME = .20f, LET_GO_TIME = .14f;

    readonly Arc ball = new();
    readonly HandOnBall left = new(), right = new();

    public float Loop
    {
        set => ball.Loop = left.Loop = right.Loop = value;
    }

    public bool IsEmpty => ball.IsEmpty;

    public Vector3 At(float time) => ball.At(time);
    public float Weight(bool leftHand, float time) => (leftHand ? left : right).Weight(time);
    public Hold Hold(bool leftHand, float time) => (leftHand ? left : right).At(time);

    public void Set(float time, Vector3 place, Hold? leftHold, Hold? rightHold)
    {
        ball.Set(time, place);
        left.Set(time, leftHold);
        right.Set(time, rightHold);
    }

    /// <summary>The hand goes with a ball that flies off or comes in.</summary>
    public void SetSpeed(float time, Vector3 speed) => ball.Set(time, ball.At(time), speed);

    public void LetGo(float time)
    {
        left.LetGo(time);
        right.LetGo(time);
    }

    sealed class HandOnBall
    {
        readonly Track side = new(), fingers = new();
        readonly Curve elbow = new(), weight = new();
        float lastWeight, lastTime;
        (float Time, Rotation Turn)? laid;

        public float Loop
        {
            set => side.Loop = fingers.Loop = elbow.Loop = weight.Loop = value;
        }

        public float Weight(float time) => side.IsEmpty ? 0 : weight.At(time);
        public Hold At(float time) => new(side.At(time), fingers.At(time), elbow.At(time));

        public void Set(float time, Hold? hold)
        {
            if (hold is var (onSide, pointing, elbowOut))
            {
                Lay(time, onSide, pointing);
                elbow.Set(time, elbowOut);
            }
            SetWeight(time, hold == null ? 0 : 1);
        }

        /// <summary>A hand that turns far on the ball gets two steps in between, on the shortest turn.</summary>
        void Lay(float time, Vector3 onSide, Vector3 pointing)
        {
            pointing = Vectors.Normalize(pointing - onSide * Vectors.Dot(onSide, pointing));
            var turn = Pose.Facing(onSide, pointing);
            if (laid is var (before, from) && time > before && MathF.Abs(Rotation.Dot(from, turn)) < .87f)
                foreach (var (at, share) in ((float, float)[])[(1 / 3f, .30f), (2 / 3f, .70f)])
                {
                    var between = Rotation.Slerp(from, turn, share);
                    side.Set(before + (time - before) * at, Vectors.Transform(Vector3.UnitX, between));
                    fingers.Set(before + (time - before) * at, Vectors.Transform(Vector3.UnitY, between));
                }
            side.Set(time, onSide);
            fingers.Set(time, pointing);
            laid = (time, turn);
        }

        /// <summary>A hand arrives at the ball at its key; it leaves right after the last key that has it.</summary>
        void SetWeight(float time, float value)
        {
            if (weight.IsEmpty && value > 0 && time > TAKE_TIME && weight.Loop == 0)
                weight.Set(time - TAKE_TIME, 0);
            if (weight.IsEmpty || lastWeight == value)
            {
                weight.Set(time, value);
            }
            else if (value > lastWeight)
            {
                if (time - lastTime > TAKE_TIME)
                    weight.Set(time - TAKE_TIME, lastWeight);
                weight.Set(time, value);
            }
            else
            {
                weight.Set(lastTime, lastWeight);
                weight.Set(lastTime + TAKE_TIME, value);
                time = Math.Max(time, lastTime + TAKE_TIME);
            }
            (lastWeight, lastTime) = (value, time);
        }

        public void LetGo(float time)
        {
            if (lastWeight <= 0)
                return;
            weight.Set(time, 1);
            weight.Set(time + LET_GO_TIME, 0);
            (lastWeight, lastTime) = (0, time + LET_GO_TIME);
        }
    }
}
