/*
 * Splits the numbers from 0 up to cout into pages, creating all pages first and filling them
 * afterwards.
 */
namespace Overdrift.Game;

/// <summary>Lays numbers out in pages of six.</summary>
public sealed class Test : Component
{
    const int PageSize = 6;

    public int cout = 20;
    public List<int> itemDatas = [];
    public Template? prefabPageItem;
    public List<PageItem> listPageItem = [];

    public override void OnStart()
    {
        itemDatas = [.. Enumerable.Range(0, Math.Max(cout, 0))];
        // Rounds up: 20 numbers give 25 / 6 = 4 pages, the last with two; none give no page.
        int pages = (itemDatas.Count + PageSize - 1) / PageSize;
        D.i($"pagecount = {pages}");
        for (int i = 0; i < pages; i++) listPageItem.Add(CreatePageItem());
        for (int i = 0; i < pages; i++) listPageItem[i].Init([.. itemDatas.Skip(i * PageSize).Take(PageSize)]);
    }

    public PageItem CreatePageItem() => PageItem.Copy<PageItem>(prefabPageItem, Node);
}
