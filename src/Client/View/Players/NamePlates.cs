namespace Courtlark.Client;

/// <summary>
/// Places the name plates. During play only people and the followed player have names. Bodies hide the names behind them; the followed
/// player's name moves beside him, or disappears if there is no room, and stays above the buttons. A name at another player's head
/// disappears, and so does the farther of two that overlap. Where they would cover somebody behind, the followed player's arrow moves close
/// to his head, and the countdown is hidden.
/// </summary>
public sealed class NamePlates(MatchView view)
{
    /// <summary>Half a body's width, as a share of its height.</summary>
    const float HALF_WIDTH = 0.16f;

    /// <summary>Metres from the middle of the followed player's ring within which somebody else seems to own it.</summary>
    const float IN_RING = 0.9f;

    /// <summary>Half the width of the ring under whoever has the ball, and how far it extends below his feet, as shares of a body's height.</summary>
    const float BALL_RING = 0.29f, BALL_RING_BELOW = 0.12f;

    /// <summary>Space around a name, as a share of its size.</summary>
    const float AIR = 0.4f;

    /// <summary>Heights above the feet, as shares of the height of the head's centre.</summary>
    const float CHEST = 0.55f, HAIR = 1.15f;

    /// <summary>The arrow's lower and upper end above the centre of the head, and half its width, as shares of a body's height.</summary>
    const float ARROW_BOTTOM = 0.14f, ARROW_TOP = 0.32f, ARROW_HALF_WIDTH = 0.09f;

    /// <summary>The same for the countdown of an attack's last seconds.</summary>
    const float COUNT_BOTTOM = 0.35f, COUNT_TOP = 0.9f, COUNT_HALF_WIDTH = 0.16f;

    /// <summary>The area of the button labels in the lower right corner, as shares of the picture's height.</summary>
    const float BUTTONS_WIDTH = 0.91f, BUTTONS_HEIGHT = 0.08f;

    /// <summary>Shares of the picture's height: the farthest that the followed player's name is lifted, and a body so near that the name would cover it.</summary>
    const float FARTHEST_UP = 0.13f, NEAR = 0.45f;

    /// <summary>From the pet's place to the edges of the pet and its name, as shares of the picture.</summary>
    const float PET_HALF_WIDTH = 0.02f, PET_BELOW = 0.04f, PET_ABOVE = 0.06f;

    /// <summary>Seconds in which the pet's name comes and goes.</summary>
    const float PET_FADE = 0.15f;

    /// <summary>How far the followed player's name moves aside at most, in its own widths; metres a second; and its gap to a body, as a share of the picture.</summary>
    const float FARTHEST_ASIDE = 1.4f, ASIDE_PACE = 12, GAP = 0.012f;

    /// <summary>Rectangles are in picture coordinates, 0 to 1.</summary>
    struct Place
    {
        public PlayerInfoVisualizer Info;
        public bool IsPerson;
        public float Distance;
        public Vector3 Feet;
        public Rect Body, Plate;

        /// <summary>The body, and the ring under whoever has the ball.</summary>
        public Rect Room;
    }

    readonly Place[] places = new Place[MatchView.ViewType.Scene - MatchView.ViewType.Player0];
    int count;

    /// <summary>The followed player's plate comes first, then the nearest.</summary>
    public void Arrange(float deltaTime)
    {
        if (Camera.Main is not { } camera)
            return;
        var isCalm = !view.match.IsInState(MatchState.State.ePlaying) && !view.match.IsInState(MatchState.State.eGoal);
        count = 0;
        SceneObject? petName = null;
        for (var i = 0; i < places.Length; i++)
        {
            petName ??= view.GetPlayerView(i)?.petName;
        }
        foreach (var one in view.Silhouettes.All)
            if (one.Player.infoVisualizer is { goPlayerInfo.ActiveInScene: true } info)
                places[count++] = Measure(camera, info, one);
        var seen = places.AsSpan(0, count);
        seen.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        for (var i = 0; i < count; i++)
        {
            if (seen[i].Distance == 0)
                PutAside(ref seen[i], seen, i, camera, deltaTime);
            var isFree = seen[i].Distance == 0 ? !LiesOnSomebody(seen[i].Plate, seen, i) : (isCalm || seen[i].IsPerson) && !LiesOnButtons(seen[i].Plate);
            var isLost = seen[i].Distance == 0 && seen[i].Info.IsInAir && IsUnderOthers(seen, i);
            var isFarOff = seen[i].Distance == 0 && (seen[i].Body.Height > NEAR || seen[i].Plate.Y - seen[i].Body.Y > FARTHEST_UP);
            seen[i].Info.FadePlate(isFree, IsTaken(seen, i) || seen[i].Info.IsDunking || isLost || isFarOff, isCalm, deltaTime);
            seen[i].Info.FadeRing(isLost, deltaTime);
            seen[i].Info.PlaceArrows(LiesOnSomebody(Over(seen[i].Body, ARROW_BOTTOM, ARROW_TOP, ARROW_HALF_WIDTH), seen, i), deltaTime);
            seen[i].Info.HidesCount = LiesOnSomebody(Over(seen[i].Body, COUNT_BOTTOM, COUNT_TOP, COUNT_HALF_WIDTH), seen, i);
        }
        if (petName is { ActiveInScene: true } && petName.Get<Panel>() is { } words)
            words.Alpha = Move.Towards(words.Alpha, LiesOnSomebody(AroundPet(camera.WorldToView(petName.Position)), seen, -1) ? 0 : 1, deltaTime / PET_FADE);
    }

    static Rect AroundPet(Vector3 place) => new(place.X - PET_HALF_WIDTH, place.Y - PET_BELOW, 2 * PET_HALF_WIDTH, PET_BELOW + PET_ABOVE);

    /// <summary>Whether a nearer name is in its place, or a player whose name it would seem to be.</summary>
    static bool IsTaken(ReadOnlySpan<Place> seen, int index)
    {
        var plate = seen[index].Info.ShowsName || seen[index].Distance == 0 ? seen[index].Plate : WithAir(seen[index].Plate);
        for (var i = 0; i < seen.Length; i++)
            if (i < index && seen[i].Info.ShowsName && Silhouettes.Touch(plate, seen[i].Plate) || i != index && Silhouettes.Touch(plate, UpperHalf(seen[i].Body)))
                return true;
        return false;
    }

    /// <summary>Another player stands in the ring of one who has jumped out of it, and would be taken for him.</summary>
    static bool IsUnderOthers(ReadOnlySpan<Place> seen, int owner)
    {
        for (var i = 0; i < seen.Length; i++)
            if (i != owner && GameUtils.HorizonalDistance(seen[i].Feet, seen[owner].Feet) < IN_RING)
                return true;
        return false;
    }

    /// <summary>A name needs some space around it to appear, so that it can stay for a while.</summary>
    static Rect WithAir(Rect plate) => new(plate.X - plate.Width * AIR, plate.Y - plate.Height * AIR, plate.Width * (1 + 2 * AIR), plate.Height * (1 + 2 * AIR));

    static Rect UpperHalf(Rect body) => body with { Y = body.Y + body.Height * CHEST, Height = body.Height * (HAIR - CHEST) };

    /// <summary>Moves the followed player's name beside him where it would seem to belong to somebody in front of him.</summary>
    static void PutAside(ref Place own, ReadOnlySpan<Place> seen, int index, Camera camera, float deltaTime)
    {
        var (left, right) = own.Info.PlateEnds;
        var metres = Vector3.Distance(left with { Y = right.Y }, right) / own.Plate.Width;
        var metresUp = metres * Device.Height / Device.Width;
        var away = own.Info.PlateAway;
        var plate = own.Plate with { X = own.Plate.X - away.X / metres, Y = own.Plate.Y - away.Y / metresUp };
        var way = WayToFree(plate, away.X / metres, seen, index);
        if (MathF.Abs(way) > plate.Width * FARTHEST_ASIDE)
            way = 0;
        var up = Math.Max(BUTTONS_HEIGHT - plate.Y, 0);
        var aside = Move.Towards(away.X, way * metres, ASIDE_PACE * deltaTime);
        own.Info.PutPlate(camera, new(aside, up * metresUp));
        own.Plate = plate with { X = plate.X + aside / metres, Y = plate.Y + up };
    }

    /// <summary>The shortest shift to either side at which the name covers nobody, preferably on the side where it is already.</summary>
    static float WayToFree(Rect plate, float now, ReadOnlySpan<Place> seen, int owner)
    {
        plate = new(plate.X - GAP, plate.Y, plate.Width + 2 * GAP, plate.Height);
        if (!LiesOnSomebody(plate, seen, owner))
            return 0;
        var (best, least) = (float.PositiveInfinity, float.PositiveInfinity);
        foreach (var other in seen)
            for (var side = 0; side < 2; side++)
            {
                var way = side == 0 ? other.Room.X - plate.X - plate.Width : other.Room.X + other.Room.Width - plate.X;
                var cost = MathF.Abs(way) + MathF.Abs(way - now);
                if (cost < least && plate with { X = plate.X + way } is var place && IsOwners(place, seen, owner) && !LiesOnSomebody(place, seen, owner))
                    (best, least) = (way, cost);
            }
        return best;
    }

    /// <summary>Whether no other player's feet are nearer, so that the name isn't taken for his.</summary>
    static bool IsOwners(Rect plate, ReadOnlySpan<Place> seen, int owner)
    {
        var distance = Across(plate, seen[owner].Body);
        for (var i = 0; i < seen.Length; i++)
            if (i != owner && Silhouettes.Touch(plate with { X = seen[i].Body.X }, seen[i].Body) && Across(plate, seen[i].Body) < distance)
                return false;
        return true;
    }

    static float Across(Rect one, Rect other) => MathF.Abs(one.X + one.Width / 2 - other.X - other.Width / 2);

    static bool LiesOnButtons(Rect plate) =>
        plate.Y < BUTTONS_HEIGHT && plate.X + plate.Width > 1 - BUTTONS_WIDTH * Device.Height / Device.Width;

    static bool LiesOnSomebody(Rect mark, ReadOnlySpan<Place> seen, int owner)
    {
        for (var i = 0; i < seen.Length; i++)
            if (i != owner && Silhouettes.Touch(mark, seen[i].Room))
                return true;
        return false;
    }

    static Rect Over(Rect body, float bottom, float top, float halfWidth)
    {
        var half = body.Width / 2 / HALF_WIDTH * halfWidth;
        return new(body.X + body.Width / 2 - half, body.Y + body.Height * (1 + bottom), 2 * half, body.Height * (top - bottom));
    }

    Place Measure(Camera camera, PlayerInfoVisualizer info, Silhouettes.Silhouette one)
    {
        var (player, body) = (one.Player, one.Area);
        var (ring, below) = player.HasBallRing ? (body.Width / 2 * BALL_RING / HALF_WIDTH, body.Height * BALL_RING_BELOW) : (body.Width / 2, 0);
        var (left, right) = info.PlateEnds;
        var (from, to) = (camera.WorldToView(left), camera.WorldToView(right));
        return new()
        {
            Info = info,
            IsPerson = player.player.IsPerson(),
            Distance = player.IsMainRole ? 0 : one.Distance,
            Feet = player.Feet,
            Body = body,
            Room = new(body.X + body.Width / 2 - ring, body.Y - below, ring * 2, body.Height + below),
            Plate = new(from.X, from.Y, to.X - from.X, to.Y - from.Y),
        };
    }
}
