using System.Numerics;

namespace Overdrift.Game;

/// <summary>One page: an item for each of its numbers.</summary>
public sealed class PageItem : Component
{
    public Template? prefabItem;
    public List<Item> listItem = [];

    public void Init(List<int> numbers)
    {
        foreach (int number in numbers) listItem.Add(CreateItem(number));
    }

    public Item CreateItem(int data)
    {
        var item = Copy<Item>(prefabItem, Node);
        item.Init(data);
        return item;
    }

    /// <summary>In full size in the middle of the place for it, whatever the template says.</summary>
    public static T Copy<T>(Template? template, Node place) where T : Component, new()
    {
        if (template == null) throw new EngineException($"{place.Path} has no template for a {typeof(T).Name}");
        var copy = template.Create(place);
        (copy.Active, copy.LocalScale, copy.LocalPosition) = (true, Vector3.One, default);
        return copy.GetOrAdd<T>();
    }
}
