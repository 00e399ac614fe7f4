namespace Overdrift.Game;

/// <summary>Whoever leaves the row at one end comes in again at the other.</summary>
public abstract class EndlessRow<T>(float slot, float width, float speed) : CardRow<T>(slot, width, speed) where T : IRowCard
{
    readonly List<T> left = [];

    /// <summary>Here a card has left at the far end.</summary>
    protected abstract float VMax { get; }

    protected override void Move(float by)
    {
        base.Move(by);
        if (by < 0) left.AddRange(Items.Where(card => card.v < VMin - Slot / 2));
        else if (by > 0) left.AddRange(Items.Skip(1).Reverse().Where(card => card.v >= VMax));
        foreach (var card in left)
        {
            card.drag((by < 0 ? Items[^1].v + Slot : Items[0].v - Slot) - card.v);
            Items.Remove(card);
            Items.Insert(by < 0 ? Items.Count : 0, card);
        }
        left.Clear();
    }
}
