namespace Courtlark.Match;

/// <summary>Keeps positions inside a part of the court.</summary>
public interface ZoneConstrain
{
    string name { get; }
    bool enabled { get; set; }
    void Constraint(ref Vector3 position);
}

/// <summary>One half of the court, all of it.</summary>
public class DefaultZoneConstrain(PlayGround ground) : ZoneConstrain
{
    public const string NAME = "Default";

    public PlayGround mGround = ground;

    public virtual string name => NAME;
    public virtual bool enabled { get; set; } = true;

    public virtual void Constraint(ref Vector3 position)
    {
        position.x = Math.Clamp(position.x, mGround.mCenter.x - mGround.mHalfSize.x, mGround.mCenter.x + mGround.mHalfSize.x);
        position.z = Math.Clamp(position.z, mGround.mCenter.z, mGround.mCenter.z + mGround.mHalfSize.y);
    }
}
