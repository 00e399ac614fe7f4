/*
 * Describes store products, with a variant that also carries a code for each payment channel.
 * Neither class overrides ParseCells, so _propInfo stays raw text and whoever reads it must split
 * it, including the two halves of a card.
 */
namespace Overdrift.Tables;

/// <summary>A product of the store.</summary>
public class PayInfoData : Row
{
    public PayConstant.ProductId _id;

    /// <summary>Money; for drivers, diamonds.</summary>
    public float _price;

    public int _diamond;
    public string _name = "";
    public string _desc = "";

    /// <summary>What it gives. Cards have "at once|every day".</summary>
    public string _propInfo = "";

    /// <summary>
    /// A column of its own, read separately from _id, which is an enum value.
    /// </summary>
    public int _productId;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _price);
        columns.Add(ref _diamond);
        columns.Add(ref _name);
        columns.Add(ref _desc);
        columns.Add(ref _propInfo);
        columns.Add(ref _productId);
    }
}

/// <summary>A product with its codes at the payment channels.</summary>
public sealed class AndroidPayInfoData : PayInfoData
{
    public string _unicomId = "";
    public string _telecomId = "";
    public string _cmccMMId = "";
    public string _cmccMiGuId = "";
    public string _xiaomiId = "";
    public string _lenovoId = "";
    public string _sansungId = "";

    /// <summary>
    /// The seven codes precede the seven shared columns, so _id is the eighth column here but the
    /// first in PayInfoData. A new channel code must go before the base call, at the place it has
    /// in the file.
    /// </summary>
    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _unicomId);
        columns.Add(ref _telecomId);
        columns.Add(ref _cmccMMId);
        columns.Add(ref _cmccMiGuId);
        columns.Add(ref _xiaomiId);
        columns.Add(ref _lenovoId);
        columns.Add(ref _sansungId);
        base.MapColumns(columns);
    }
}
