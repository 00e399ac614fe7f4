using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The store: ordering its products, and handing over what was paid.</summary>
public sealed partial class PayBiz
{
    public const int DIAMOND_ONE = 1, DIAMOND_TWO = 2, DIAMOND_THREE = 3, DIAMOND_FOUR = 4;

    /// <summary>Diamonds for a watched film.</summary>
    const int FilmDiamonds = 2;

    /// <summary>The last product ordered.</summary>
    public ProductId _productId { get; set; }
    public bool _isCanOrder { get; set; }
    /// <summary>Products that this channel offers; none until its settings have arrived.</summary>
    public ProductId[]? level { get; set; }

    static Wallet wallet => EntityManager.Instance._userEntity._propMap;
    static OpenPayments payments => OpenPayments.Instance;
    static UserBiz money => BusinessManager.Instance._userBiz;
    static MountBiz cars => BusinessManager.Instance._mountBiz;

    // ---- Ordering

    /// <summary>Hands the order to the platform. Its answer brings the product, or what was taken for it goes back.</summary>
    public void pay(ProductId id, string orderId)
    {
        _productId = id;
        // Whoever orders has taken the price already.
        payments.Note(order(orderId), PropType.DIAMOND, priceOf(id), id);
        var product = row(id);
        PlatformManager.Instance._sdkBridge.pay(new()
        {
            _dtType = (int)DtType.PAY,
            _orderId = orderId,
            _id = (byte)id,
            _price = product._price,
            _name = product._name,
            _desc = product._desc,
            _unicomId = product._unicomId,
            _telecomId = product._telecomId,
            _cmccMMId = product._cmccMMId,
            _cmccMiGuId = product._cmccMiGuId,
            _xiaomiId = product._xiaomiId,
            _lenovoId = product._lenovoId,
            _sansungId = product._sansungId,
        });
    }

    static string order(string id) => $"order {id}";

    /// <summary>Takes the product's price in diamonds and orders it. False, and nothing taken, when the player has too few.</summary>
    public bool payWithDiamonds(ProductId id)
    {
        if (id == ProductId.UNKNWON || !takeDiamonds(priceOf(id))) return false;
        pay(id, StringUtil.genUniqueString16bit());
        return true;
    }

    /// <summary>The diamonds that an order costs. Gold and mod points take theirs when they come; the rest is for money.</summary>
    static int priceOf(ProductId id) => id switch
    {
        >= ProductId.CAR_GTR and <= ProductId.CAR_ROLL or ProductId.WEEK_CARD or ProductId.MONTH_CARD => row(id)._diamond,
        ProductId.ROLE_SHL or ProductId.ROLE_ZYX => (int)row(id)._price,
        _ => 0,
    };

    bool takeDiamonds(int price)
    {
        if (wallet[PropType.DIAMOND] < price) return false;
        wallet[PropType.DIAMOND] -= price;
        return true;
    }

    /// <summary>What the platform says to an order. Each is answered once; what comes without an order's id, only the platform itself can tell from a repeated answer.</summary>
    public void payAnswered(PayCallbackDto answer)
    {
        if (answer._payResult != PayCallbackDto.Paid) payFailed(answer);
        else if (string.IsNullOrEmpty(answer._orderId)) paySuccess((ProductId)answer._productId);
        else if (payments.IsOpen(order(answer._orderId))) deliver(payments.ProductOf(order(answer._orderId)), order(answer._orderId));
        else Log.Warning("an order that is not under way is not granted");
    }

    /// <summary>The platform took no payment: the diamonds that the screen took go back, once.</summary>
    public void payFailed(PayCallbackDto answer)
    {
        string? paid = string.IsNullOrEmpty(answer._orderId) ? payments.OrderOf((ProductId)answer._productId) : order(answer._orderId);
        if (paid != null) payments.GiveBack(paid);
    }

    // ---- Handing over

    public void paySuccess(ProductId id) => deliver(id, payments.OrderOf(id));

    void deliver(ProductId id, string? order)
    {
        bool isNeedless = order != null && isOwned(id);
        if (order != null) payments.Settle(order, isNeedless);
        if (!isNeedless) handOver(id);
    }

    /// <summary>Cars and drivers come once.</summary>
    bool isOwned(ProductId id) => id switch
    {
        >= ProductId.CAR_GTR and <= ProductId.CAR_BJD => isOwnCar(id),
        ProductId.ROLE_SHL or ProductId.ROLE_ZYX => EntityManager.Instance._roleEntity._roleMap[(byte)getCarOrRoleId(id)]._isUnLock,
        _ => false,
    };

    void handOver(ProductId id)
    {
        switch (id)
        {
            case >= ProductId.CAR_GTR and <= ProductId.CAR_BJD:
                cars.gainCar(getCarOrRoleId(id));
                if (id == ProductId.CAR_BJD) money.addProp(getProps(id));
                foreach (var view in new[] { ViewConstant.ViewId.GARAGE, ViewConstant.ViewId.PRODUCT_CAR, ViewConstant.ViewId.LICENSE_SETTEL })
                    EventCenter.Instance.send(view, ViewEventConstant.GARAGE_BUYCAR_SUCCESS);
                break;
            case ProductId.CAR_ROLL:
                money.addProp(PropType.CAR_SCROLL, 1);
                showAward(new() { [PropType.CAR_SCROLL] = 1 });
                break;
            case >= ProductId.GOLD_1 and <= ProductId.MOD_2: sellMoney(id); break;
            case ProductId.ROLE_SHL or ProductId.ROLE_ZYX:
                BusinessManager.Instance._roleBiz.gainRole((byte)getCarOrRoleId(id));
                EventCenter.Instance.send(ViewConstant.ViewId.PERSON, ViewEventConstant.ROLE_BUY);
                break;
            case ProductId.WEEK_CARD:
                startCard(id, EntityManager.Instance._payEntity._weekCardEntity, getWeekCardOnceProp(), ViewEventConstant.STORE_REFRESH_WEEKCARD);
                break;
            case ProductId.MONTH_CARD:
                startCard(id, EntityManager.Instance._payEntity._monthCardEntity, getMonthCardOnceProp(), ViewEventConstant.STORE_REFRESH_MONTHCARD);
                break;
            case >= ProductId.DIAMOND_6 and <= ProductId.DIAMOND_30:
                money.addProp(PropType.DIAMOND, getGoldOrModNum(id));
                break;
            case ProductId.BOX_AD_GOLD:
                rewardFilm(PropType.GOLD, (int)DaoManager.Instance._commonDao.Number(CommonDao.FREE_GOLD_NUM));
                break;
            case ProductId.BOX_AD_DIMON: rewardFilm(PropType.DIAMOND, FilmDiamonds); break;
        }
    }

    /// <summary>Gold and mod points cost their diamonds here.</summary>
    void sellMoney(ProductId id)
    {
        if (!takeDiamonds(getDimonNum(id))) return;
        if (id <= ProductId.GOLD_3) money.addGold(getGoldOrModNum(id));
        else money.addModMoney(getGoldOrModNum(id));
        EventCenter.Instance.send(ViewConstant.ViewId.STORE, ViewEventConstant.STORE_REFRESH_GOLD_OR_MOD, (EventDataKey.PRODUCT, (byte)id));
    }

    void rewardFilm(PropType type, int count)
    {
        var award = new Dictionary<PropType, int> { [type] = count };
        money.addProp(award);
        showAward(award);
    }

    /// <summary>Opens the pop-up that hands over what was won.</summary>
    internal static void showAward(Dictionary<PropType, int> props)
        => ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, props), (EventDataKey.IS_MOD, false));

    // ---- The car lottery and the car on offer

    /// <summary>The cars still to be won.</summary>
    public List<short> lotteryCars() => [.. DaoManager.Instance._propDao._carList.Where(car => car._inLottery && !cars.isOwnOneCar(car._carId)).Select(car => car._carId)];
    List<ProductId> notOwned(params List<ProductId> products) => products.FindAll(id => !isOwnCar(id));

    public bool isCanLotteryCar() => lotteryCars().Count > 0;

    /// <summary>The car won for a scroll; −1 when the player has them all.</summary>
    public short lotteryCar()
    {
        var left = lotteryCars();
        if (left.Count == 0) return -1;
        short car = left[RandomUtil.getRandomInteger(0, left.Count)];
        cars.gainCar(car);
        money.useProp(PropType.CAR_SCROLL, 1);
        return car;
    }

    public ProductId getCurShowCarProductId()
    {
        var offers = notOwned(ProductId.CAR_BJD, ProductId.CAR_DZ);
        if (offers.Count == 0) return ProductId.UNKNWON;
        var state = EntityManager.Instance._payEntity;
        if (state._showCarIdx < 0 || state._showCarIdx >= offers.Count) state._showCarIdx = 0;
        return offers[state._showCarIdx];
    }

    // ---- Adverts

    public void adShow(int type, bool show)
    {
        const int garageBanner = 1, rankingBanner = 3, firstBetween = 21, lastBetween = 25;
        const int between = 2, banner = 3;
        if (show && BusinessManager.Instance._guideBiz.isHasGuide()) return;
        PlatformManager.Instance._sdkBridge.ADShow(new()
        {
            _dtType = (int)DtType.AD,
            _adType = type switch { garageBanner or rankingBanner => banner, >= firstBetween and <= lastBetween => between, _ => 0 },
            _id = type,
            _isShow = show,
        });
    }
}
