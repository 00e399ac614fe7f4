namespace Overdrift.Game;

/// <summary>A numbered cell of the developers' lists.</summary>
public sealed class Item : Component
{
    public Text? txt;

    public void Init(int number) => (txt ??= Node.GetBelow<Text>()!).text = $"{number}";
}
