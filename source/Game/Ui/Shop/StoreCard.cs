/*
 * Fills one card of the shop from prefab nodes found by path, and switches it between its states.
 * The constructor looks up the nodes, writes price and gifts once and wires both buttons to the
 * actions it is given. StoreView then calls refresh for bought or not and showGift for today's
 * gift. The card asks no rules itself, so the owner has to call both again when either answer
 * changes.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>One of the shop's two cards: what it brings at once and every day, and its price or today's gift.</summary>
sealed class StoreCard
{
    const string Receive = "领取", Received = "已领取";

    readonly Node root, buyButton, receiveButton, daysGround;
    readonly Text days, label;
    readonly Image receiveGround;

    public StoreCard(Node card, int price, Dictionary<PropType, int> once, Dictionary<PropType, int> daily, Action buy, Action receive)
    {
        root = card;
        (buyButton, receiveButton, daysGround) = (card.Need("BuyBtn")!, card.Need("ReceiveBtn")!, card.Need("BgOfDays")!);
        (days, label, receiveGround) = (text("BgOfDays/Days"), text("ReceiveBtn/Receive/Content"), card.Need("ReceiveBtn/Receive")!.Get<Image>()!);
        write("About/About0", once);
        write("About/About1", daily);
        text("BuyBtn/Text").text = Amount.Times(price);
        UIHelper.addListener(buyButton.Get<Button>()!, buy);
        UIHelper.addListener(receiveButton.Get<Button>()!, receive);
    }

    Text text(string path) => root.Need(path)!.Get<Text>()!;

    /// <summary>
    /// A kind the map lacks counts as 0, so both texts are written even for a card that brings gold
    /// alone.
    /// </summary>
    void write(string path, Dictionary<PropType, int> gifts)
    {
        text($"{path}/GlodText").text = Amount.Of(gifts.GetValueOrDefault(PropType.GOLD));
        text($"{path}/AssetText").text = Amount.Of(gifts.GetValueOrDefault(PropType.MOD));
    }

    public void refresh(bool isBought, int remainingDays)
    {
        buyButton.Active = !isBought;
        receiveButton.Active = daysGround.Active = isBought;
        days.text = $"剩余{(isBought ? remainingDays : 0)}天";
    }

    /// <summary>Today's gift is there, or was taken. The button answers all the same.</summary>
    public void showGift(bool isWaiting)
    {
        label.text = isWaiting ? Receive : Received;
        // Both branches set the look, because the same node has to lose its gray when a new day
        // begins with the shop open.
        if (isWaiting) ShaderManager.Instance.setUIDefaultMaterial(receiveGround.Node, false);
        else ShaderManager.Instance.openGrayEffect(receiveGround.Node, false);
    }
}
