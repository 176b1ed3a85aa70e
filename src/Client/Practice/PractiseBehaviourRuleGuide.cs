namespace Courtlark.Client;

// TODO
public sealed class PractiseBehaviourRuleGuide : PractiseBehaviourGuide;
