namespace Overdrift.Game;

/// <summary>What a message to or from the platform carries; it travels as JSON under these very names.</summary>
public class BaseDto
{
    /// <summary>A <see cref="DtType"/>.</summary>
    public int _dtType { get; set; }
}

public sealed class LoginDto : BaseDto
{
    /// <summary>1 checks a stored authorisation, 2 asks for a new one.</summary>
    public int _loginType { get; set; }
    public string? _openId { get; set; }
    public string? _token { get; set; }
}

public sealed class LoginCallbackDto : BaseDto
{
    /// <summary>1 still valid, 2 rejected, 3 newly granted, 4 failed.</summary>
    public int _type { get; set; }
    public string? _openId { get; set; }
    public string? _token { get; set; }
}

/// <summary>An order: what is bought, and what each paying service needs to know.</summary>
public sealed class PayDto : BaseDto
{
    public string? _orderId { get; set; }
    public byte _id { get; set; }
    public float _price { get; set; }
    public string? _name { get; set; }
    public string? _desc { get; set; }
    public string? _unicomId { get; set; }
    public string? _telecomId { get; set; }
    public string? _cmccMMId { get; set; }
    public string? _cmccMiGuId { get; set; }
    public string? _xiaomiId { get; set; }
    public string? _lenovoId { get; set; }
    public string? _sansungId { get; set; }
    public string? _machid { get; set; }
    public string? _prepayid { get; set; }
    public string? _nonceStr { get; set; }
    public string? _timeStamp { get; set; }
    public string? _packageValue { get; set; }
    public string? _sign { get; set; }
    public string? _alipayinfo { get; set; }
}

public sealed class PayCallbackDto : BaseDto
{
    public const int Paid = 1;

    public int _payResult { get; set; }
    public string? _orderId { get; set; }
    public byte _productId { get; set; }
}

public sealed class SharedDto : BaseDto
{
    public byte _sharedType { get; set; }
    public string? _info { get; set; }
}

public sealed class SharedCallbackDto : BaseDto
{
    /// <summary>1 moments, 2 a group.</summary>
    public byte _sharedType { get; set; }
    public bool _isSuccess { get; set; }
}

public sealed class SharePicDto : BaseDto
{
    public string? _path { get; set; }
    public int _type { get; set; }
}

public sealed class ADDto : BaseDto
{
    public int _adType { get; set; }
    public int _id { get; set; }
    public int _pos { get; set; }
    public bool _isShow { get; set; }
}

public sealed class ADCallbackDto : BaseDto
{
    public int _adType { get; set; }
    public int _id { get; set; }
    public bool _isSuccess { get; set; }
}

public sealed class QuitAppDto : BaseDto;
public sealed class QuitAppCallbackDto : BaseDto;
public sealed class MoreGameDto : BaseDto;
