namespace Overdrift.Game;

/// <summary>Turns its back to the race's camera, wherever that is: flat signs are always read.</summary>
public sealed class FacingCam : Component
{
    public Node? camTrans { get; set; }

    public override void OnLateFrame()
    {
        if (!camTrans.IsAlive()) camTrans = Camera.Main?.Node;
        if (camTrans != null) Node.LookAt(Node.Position * 2 - camTrans.Position, camTrans.Up);
    }
}
