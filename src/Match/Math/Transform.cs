namespace IM;

/// <summary>Where something on the court is and which way it faces.</summary>
public class Transform
{
    public Vector3 position { get; set; }
    public Quaternion rotation { get; set; }

    public void SetPosition(Vector3 position) => this.position = position;
    public void SetRotaion(Quaternion rotation) => this.rotation = rotation;
}
