namespace Courtlark.Match.Tests;

/// <summary>The clips that players need between their actions: each takes a second on the spot.</summary>
static class StateClips
{
    static readonly string[] loops =
    [
        "stand", "defense", "standWithBallL", "standWithBallR", "standWithBallLR", "run", "backward", "runWithBallL", "runWithBallR",
        "rush", "rushWithBallL", "rushWithBallR", "defenseStand", "defenseForward", "defenseLeft", "defenseRight", "defenseBackward",
        "clutchRunL", "clutchRunR", "clutchAdvanceL", "clutchAdvanceR", "clutchBlockL", "clutchBlockR",
    ];

    static readonly string[] once =
    [
        "postStealed", "runSwitchHandLR", "runSwitchHandRL", "disturb", "pickup", "pickuphigh", "pickuplow", "pickWithFoot",
        "knockedWithBallL", "knockedWithBallR", "knockedWithoutBall", "blockganrao", "fall", "fallLostBall", "boxoutPushL", "boxoutPushR",
        "defencseCrossStealL", "defencseCrossStealR", "spasticityGroundL", "spasticityGroundR", "clutchdao", "fallingBack", "fallFiskel",
        "backToStandL", "backToStandR", "backTurnRunLL", "backTurnRunLR", "backTurnRunRL", "backTurnRunRR",
        "bepickandrollB", "bepickandrollL", "bepickandrollR",
    ];

    public static IEnumerable<(string, AnimData)> All() =>
    [
        .. loops.Select(clip => (clip, TestClips.Make(AnimationManager.WrapMode.Loop, 1))),
        .. once.Select(clip => (clip, TestClips.Make(AnimationManager.WrapMode.Once, 1))),
    ];
}
