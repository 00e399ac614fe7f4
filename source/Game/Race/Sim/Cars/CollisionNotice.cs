namespace Overdrift.Game;

/// <summary>Has something to tell; who asked last hears it.</summary>
public interface IEventNotice
{
    void addEventListener(IEvent listener);
}

/// <summary>Tells what the thing on its node touches: walls and cars as contacts, the rest by kind.</summary>
public abstract class CollisionNotice : Component, ICollisionListener, IEventNotice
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
        if (m_recv == null || touch == Touch.Stay || !Tells(IsBody(other), touch)) return;
        if (touch == Touch.Begin) m_recv.onStart(Event.EVENT_COLLISION_TRIGGER, other);
        else m_recv.onExit(Event.EVENT_COLLISION_TRIGGER, other);
    }

    /// <param name="isBody">A wall or a car came or went, no board or item.</param>
    protected abstract bool Tells(bool isBody, Touch touch);

    static bool IsBody(Collider? other) =>
        other != null && (other.Node.Layer == LayerManager.LAYER_WALL || other.Node.Layer == LayerManager.LAYER_CAR);
}

/// <summary>On a car's body: it drives through boards and items.</summary>
public sealed class CarCollisionNotice : CollisionNotice
{
    protected override bool Tells(bool isBody, Touch touch) => !isBody;
}

/// <summary>On a thing that lies about: cars and walls come to it, and only its like is missed when it leaves.</summary>
public sealed class ItemCollisionNotice : CollisionNotice
{
    protected override bool Tells(bool isBody, Touch touch)
    {
        if (touch == Touch.Begin) return isBody;
        if (!isBody) D.i("exit Hit a Item");
        return !isBody;
    }
}
