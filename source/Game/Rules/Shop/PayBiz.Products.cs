/*
 * Reads the store's product rows and translates between product ids, car ids, driver ids and
 * things in the wallet. Names, prices and contents all come through row, which throws when a
 * product has no row. The translations use fixed cases first; for cars, some fall back on the
 * loaded car list. The ordering and handing-over code of this class relies on these answers for
 * what to charge and what to grant, so a changed case here changes both.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>What the store's products are, bring and cost.</summary>
public sealed partial class PayBiz
{
    /// <summary>
    /// Throwing keeps a missing product from passing as one that costs 0.
    /// </summary>
    static AndroidPayInfoData row(ProductId id)
        => DaoManager.Instance._payDao._payInfoList.Find(product => product._id == id) ?? throw new KeyNotFoundException($"there is no product {id}");

    /// <summary>
    /// Turns a thing in the wallet into the id of the car or driver it stands for; the caller has
    /// to know which of the two it is.
    /// </summary>
    static int refId(PropType type) => DaoManager.Instance._propDao._propMap[type]._refId;

    public string getProductName(ProductId id) => row(id)._name;
    /// <summary>
    /// handOver charges this for gold and mod points, while startPurchase only checks it for them
    /// beforehand.
    /// </summary>
    public int getDimonNum(ProductId id) => row(id)._diamond;
    /// <summary>What it costs where real money can be paid.</summary>
    public float getMoneyPrice(ProductId id) => row(id)._price;
    /// <summary>All that it brings.</summary>
    public Dictionary<PropType, int> getProps(ProductId id) => money.getPropMap(row(id)._propInfo);
    /// <summary>
    /// The amount is the second number of the row's text, so a row with fewer than two numbers
    /// makes this throw.
    /// </summary>
    public int getGoldOrModNum(ProductId id) => QVParseUtil.parseIntArray(row(id)._propInfo)![1];
    /// <summary>
    /// The cast cuts off the fraction: 12.9 becomes 12. Car 5 is looked up as product 3; a car
    /// outside 3 to 7 is looked up as UNKNWON.
    /// </summary>
    public int getCarPrice(short carId) => (int)row(getPIdByCarId(carId))._price;
    public int getDiamondOfCar(short carId) => row(getPIdByCarId(carId))._diamond;

    /// <summary>The car or driver that a product brings.</summary>
    public short getCarOrRoleId(ProductId id)
        => (short)refId(id == ProductId.CAR_BJD ? PropType.CAR_BJD : (PropType)int.Parse(row(id)._propInfo.Split(',')[0]));

    /// <summary>The same for a thing in the wallet; −1 for anything else.</summary>
    public short getCarOrRoleId(PropType type) => type switch
    {
        PropType.CAR_GTR => 3,
        PropType.CAR_LBG => 4,
        PropType.CAR_BNFLN => 5,
        PropType.CAR_DZ => 6,
        PropType.CAR_BJD => 7,
        PropType.CAR_AE86 => 1,
        PropType.CAR_BWM => 0,
        PropType.CAR_F40 => 2,
        PropType.ROLE_LZX => 0,
        PropType.ROLE_SHL => 1,
        PropType.ROLE_ZYX => 2,
        PropType.ROLE_GIRL => 3,
        _ => DaoManager.Instance._propDao.carOf(type)?._carId ?? -1,
    };

    /// <summary>
    /// The fixed cases win over the car list; only other ids, such as 9, are searched there by
    /// _carId, and end as UNKNOWN when no row matches.
    /// </summary>
    public PropType getPropTypeByCarId(short carId) => carId switch
    {
        1 => PropType.CAR_AE86,
        2 => PropType.CAR_BWM,
        3 => PropType.CAR_GTR,
        4 => PropType.CAR_LBG,
        5 => PropType.CAR_BNFLN,
        6 => PropType.CAR_DZ,
        7 => PropType.CAR_BJD,
        8 => PropType.CAR_QZBD,
        0 => PropType.UNKNOWN,
        _ => DaoManager.Instance._propDao._carList.Find(car => car._carId == carId)?._thing ?? PropType.UNKNOWN,
    };

    /// <summary>
    /// Unlike cars, drivers have no list to fall back on: a new one needs its own case here.
    /// </summary>
    public PropType getPropTypeByRoleId(int roleId) => roleId switch
    {
        0 => PropType.ROLE_LZX,
        1 => PropType.ROLE_SHL,
        2 => PropType.ROLE_ZYX,
        3 => PropType.ROLE_GIRL,
        _ => PropType.UNKNOWN,
    };

    /// <summary>The store sells cars 3 to 7.</summary>
    public ProductId getPIdByCarId(short carId) => carId is >= 3 and <= 7 ? (ProductId)(carId - 2) : ProductId.UNKNWON;

    /// <summary>The product that brings a driver.</summary>
    public int getCarIdByProductId(int roleId) => roleId switch { 1 => (int)ProductId.ROLE_SHL, 2 => (int)ProductId.ROLE_ZYX, _ => 0 };

    /// <summary>
    /// Only meaningful for products that bring a car: a driver's id would be checked as if it were
    /// a car's.
    /// </summary>
    public bool isOwnCar(ProductId id) => cars.isOwnOneCar(getCarOrRoleId(id));
    /// <summary>
    /// While level is still null the comparison with true gives false, so nothing counts as
    /// offered.
    /// </summary>
    public bool isCanGangUp(ProductId id) => level?.Contains(id) == true;
}
