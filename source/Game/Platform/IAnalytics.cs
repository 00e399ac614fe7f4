namespace Overdrift.Game;

/// <summary>What a service that records play and payments would take.</summary>
public interface IAnalyticsService
{
    void start(string appKey, string channel);
    void end();
    void setAccount(string id, string name, string gameServer);
    void chargeRequested(string orderId, string product, double price, string currency, double virtualAmount, string paymentType);
    void chargeSucceeded(string orderId);
}

/// <summary>Tells the analytics service about play and payments. Without a service, as on a desktop, nothing leaves the machine.</summary>
public sealed class IAnalytics
{
    const string Currency = "CNY";

    public static IAnalyticsService? Service { get; set; }
    /// <summary>Comes with the service's contract.</summary>
    public static string AppKey { get; set; } = Environment.GetEnvironmentVariable("OVERDRIFT_ANALYTICS_KEY") ?? "";

    static IDeviceInfo device => PlatformManager.Instance._deviceInfo;

    public void onStart() => Service?.start(AppKey, device.getChannelId());
    public void onEnd() => Service?.end();

    public void initAccount()
    {
        onStart();
        Service?.setAccount(device.getDeviceId(), EntityManager.Instance._userEntity._name, device.getAppVersionName());
    }

    public void requestPay(string orderId, string name, float price, string payType)
        => Service?.chargeRequested(orderId, name, price, Currency, 0, payType);

    public void paySuccess(string orderId) => Service?.chargeSucceeded(orderId);
}
