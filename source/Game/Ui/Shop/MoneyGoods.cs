using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Shelves of what costs real money: each button asks how to pay.</summary>
static class MoneyGoods
{
    /// <summary>Fills the places "Recharges/Rechar0" and on.</summary>
    public static void layOut(Node screen, int count, Func<int, ProductId> productAt)
    {
        for (int i = 0; i < count; i++)
        {
            var (place, id) = (screen.Need($"Recharges/Rechar{i}")!, productAt(i));
            place.Need("C0/Text1")!.Get<Text>()!.text = Amount.Times(BusinessManager.Instance._payBiz.getGoldOrModNum(id));
            place.Need("C1/Text")!.Get<Text>()!.text = $"HK${BusinessManager.Instance._payBiz.getMoneyPrice(id)}";
            UIHelper.addListener(place.Need("Btn")!.Get<Button>()!, () => CommonViewManager.Instance.showPayView((int)id));
        }
    }
}
