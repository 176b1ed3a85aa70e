namespace Courtlark.Client;

/// <summary>
/// After an ordinary basket the scorer heads back at once and celebrates with his arms, each time in another way. He and the passer slap
/// hands on the run, or point to each other.
/// </summary>
sealed class QuickJoy(Company company)
{
    /// <summary>Celebrations with the arms alone, in turn.</summary>
    public static readonly string[] Clips = ["joyFist", "joyOne", "joyHeart", "joyClap", "joyCalm", "joyArm", "joyShrug"];

    /// <summary>Celebrations after a layup, before he sets off.</summary>
    public static readonly string[] OnSpot = ["roar", "pullDown"];

    /// <summary>Seconds of a celebration on the spot.</summary>
    const float SHOUT_TIME = 1.05f;

    /// <summary>Metres that he runs out if he hasn't been sent to his place yet.</summary>
    const float OUT = 6;

    /// <summary>Metres within which two can slap hands, and to the middle between them within which somebody else is in their way.</summary>
    const float ARM_LENGTHS = 1.3f, BETWEEN = 0.55f;

    /// <summary>Seconds after he sets off until they may slap hands, and until he and the passer point to each other instead.</summary>
    const float FIRST_JOY = 0.6f, PATIENCE = 1.3f;

    PlayerView? friend;
    Greeting? greeting;

    /// <summary>Seconds since he set off; negative before that.</summary>
    float time;

    public void Begin()
    {
        (time, greeting) = (-1, null);
        friend = company.Passer ?? company.Friends.MinBy(one => Vector3.Distance(Company.Place(one), Company.Place(company.Star)));
    }

    public void Update(float deltaTime)
    {
        if (time < 0 && !Company.IsFree(company.Star))
            return;
        if (time < 0)
            SetOff();
        time += deltaTime;
        if (greeting == null)
            LookForFriend();
        greeting?.Update(deltaTime);
    }

    void SetOff()
    {
        time = 0;
        var star = company.Star;
        var isSent = star.IsOnErrand;
        star.Mood.Rejoice();
        if (company.IsLayup)
            star.OnErrand().Begin(OnSpot[company.Baskets % OnSpot.Length], SHOUT_TIME, Company.TowardsCamera);
        else
            star.animView?.Gesture(Clips[company.Baskets % Clips.Length]);
        if (!isSent)
            star.OnErrand().Go(Company.Place(star) - OUT * Vector3.UnitZ, Errand.JOG);
    }

    void LookForFriend()
    {
        if (friend is not { IsOnErrand: true } || time < FIRST_JOY)
            return;
        var way = friend.Feet - company.Star.Feet;
        var isNear = CanReach(friend, company.Star);
        if (!isNear && (time < PATIENCE || friend != company.Passer))
            return;
        var ahead = Vector3.Transform(Vector3.UnitZ, company.Star.OnErrand().Rotation);
        var isRight = ahead.Z * way.X - ahead.X * way.Z > 0;
        greeting = new(company.Star, friend, isRight, !isNear ? Greeting.Kind.Point : company.Baskets % 2 == 0 ? Greeting.Kind.Slap : Greeting.Kind.Low);
        greeting.Begin();
    }

    /// <summary>They are near each other now and when their hands will meet, with nobody between them.</summary>
    static bool CanReach(PlayerView one, PlayerView other)
    {
        var way = other.Feet - one.Feet;
        var coming = way + (other.Footing.Velocity - one.Footing.Velocity) * Greeting.MEETING;
        foreach (var third in one.Others)
            if (third != other && Vector3.Distance(third.Feet, one.Feet + way / 2) < BETWEEN)
                return false;
        return Math.Max(way.Length(), coming.Length()) < ARM_LENGTHS;
    }
}
