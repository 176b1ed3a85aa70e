using PrecNumber = IM.PrecNumber;

namespace Courtlark.Client;

/// <summary>What the match and its view ask of a course.</summary>
public abstract partial class PractiseBehaviour
{
    /// <summary>The rate of a shot that always goes in. Above one, since a feint before the shot takes a fifth of it away.</summary>
    public static readonly PrecNumber SURE_SHOT = 2;

    /// <summary>Home puts every computer player into the user's team.</summary>
    public virtual Team.Side GetNPCSide() => Team.Side.eAway;
    public virtual AIState.Type GetInitialAIState() => AIState.Type.eInit;

    /// <summary>False leaves the placement to the match.</summary>
    public virtual bool ResetPlayerPos() => false;
    public virtual PrecNumber AdjustShootRate(Player shooter, PrecNumber rate) => rate;
    public virtual Number AdjustBlockRate(Player shooter, Player blocker, Number rate) => rate;
    public virtual Number AdjustCrossRate(Player crosser, Player? defender, Number rate) => rate;

    /// <summary>Where a block sends the ball; zero for nowhere in particular.</summary>
    public virtual IM.Vector3 AdjustBlockPresetPosition(Player blocker) => IM.Vector3.zero;

    /// <summary>A fixed flight; none leaves the choice to the match.</summary>
    public virtual ShootSolution? GetShootSolution(UBasket basket, Core.Area area, Player shooter, PrecNumber rate) => null;

    /// <summary>A block against a layup succeeds at once.</summary>
    public virtual bool EnableMustBlock() => false;

    /// <summary>Replaces the check of the match's phase.</summary>
    public virtual bool IsCommandValid(Command command) => true;
    public virtual bool EnableMatchUI() => false;
    public virtual bool EnablePractiseUI() => true;
    public virtual bool EnableSwitchMainRole() => false;
    public virtual bool EnableSwitchRole() => false;
    public virtual bool EnableGoalState() => false;

    /// <summary>Called once the match and its view are set, but not yet the practice's row.</summary>
    protected virtual void OnMatchSetted() { }
    public virtual void OnCreateUIMatch() { }
    public virtual void OnCreateUIController(UController controller) { }

    /// <summary>The completion routine begins.</summary>
    protected virtual void OnStepComplete() { }
}
