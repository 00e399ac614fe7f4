namespace Overdrift.Game;

/// <summary>A message to the view that is open under an id. See <see cref="EventCenter"/>.</summary>
public sealed class ViewEvent(ViewConstant.ViewId viewID, int eventType, Bundle? bundle)
{
    public ViewEvent(ViewConstant.ViewId viewID, int eventType) : this(viewID, eventType, new Bundle()) { }

    public ViewConstant.ViewId _viewID { get; set; } = viewID;
    /// <summary>One of <see cref="ViewEventConstant"/>.</summary>
    public int _eventType { get; set; } = eventType;
    /// <summary>Missing only when the sender passed none on purpose.</summary>
    public Bundle _bundleData { get; set; } = bundle!;
    /// <summary>Seconds left while it is queued.</summary>
    public float _delayTime { get; set; }
}
