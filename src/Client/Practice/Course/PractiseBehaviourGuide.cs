namespace Courtlark.Client;

// TODO
public class PractiseBehaviourGuide : PractiseBehaviour;
