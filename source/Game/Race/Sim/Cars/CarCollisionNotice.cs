/*
 * Sorts touches for a single listener by layer: OnContact passes on walls and cars, OnTrigger
 * whatever is neither, and both stay silent until addEventListener has set a receiver, which a
 * later call replaces.
 */
namespace Overdrift.Game;

/// <summary>Tells a car what its body touches: walls and cars as contacts, boards and items as triggers.</summary>
public sealed class CarCollisionNotice : Component, ICollisionListener
{
    IEvent? m_recv;

    public void addEventListener(IEvent listener) => m_recv = listener;

    public void OnContact(in Contact contact, Touch touch)
    {
        if (m_recv == null || !IsBody(contact.Other)) return;
        if (touch == Touch.Begin) m_recv.onStart(Event.EVENT_COLLISION_DETECT, contact);
        else if (touch == Touch.Stay) m_recv.onEvent(Event.EVENT_COLLISION_DETECT, contact);
        else m_recv.onExit(Event.EVENT_COLLISION_DETECT, contact);
    }

    public void OnTrigger(Collider other, Touch touch)
    {
        // IsBody is false for null, so a null collider gets through here, while OnContact drops
        // it. A lasting overlap matches neither branch below.
        if (m_recv == null || IsBody(other)) return;
        if (touch == Touch.Begin) m_recv.onStart(Event.EVENT_COLLISION_TRIGGER, other);
        else if (touch == Touch.End) m_recv.onExit(Event.EVENT_COLLISION_TRIGGER, other);
    }

    static bool IsBody(Collider? other) =>
        other != null && (other.Node.Layer == LayerManager.LAYER_WALL || other.Node.Layer == LayerManager.LAYER_CAR);
}
