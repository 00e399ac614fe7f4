namespace Overdrift.Engine;

/// <summary>Fades, greys and silences all that lies below its node.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;
    public bool Grey { get; set; }

    /// <summary>Off: the controls below are disabled.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: touches go through to what lies behind.</summary>
    public bool BlocksTouches { get; set; } = true;

    /// <summary>Off: arrow keys and gamepad never choose a control below, as in a race, where they steer.</summary>
    public bool TakesFocus { get; set; } = true;
}
