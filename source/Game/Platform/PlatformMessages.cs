/*
 * Turns one text from the platform into a call: Receive reads the type before the first semicolon
 * and picks a case, and body and read supply what that case needs. Nothing is kept between
 * messages, but PlatformManager.init must have run, since the bridge is taken from there. A known
 * type without a case is dropped silently.
 */
using System.Globalization;
using System.Text.Json;

namespace Overdrift.Game;

/// <summary>Reads the platform's messages, "TYPE;JSON", and hands each record to its callback. What does not parse is refused.</summary>
static class PlatformMessages
{
    public static void Receive(string message)
    {
        string[] pieces = message.Split(';');
        // TryParse takes the name in exact case or the number: "PAY_CODE" and "200" both give
        // PAY_CODE.
        if (!Enum.TryParse(pieces[0], out DtType type)) throw new FormatException("a message of the platform begins with its type");
        var bridge = PlatformManager.Instance._sdkBridge;
        switch (type)
        {
            case DtType.PAY_CALLBACK: bridge.payCallback(read<PayCallbackDto>(pieces)); break;
            case DtType.QUIT_APP_CALLBACK: read<QuitAppCallbackDto>(pieces); break;
            case DtType.ADCallBack: bridge.ADCallBack(read<ADCallbackDto>(pieces)); break;
            case DtType.LOGIN_CALLBACK: bridge.loginCallback(read<LoginCallbackDto>(pieces)); break;
            case DtType.SHARED_CALLBACK: bridge.sharedCallback(read<SharedCallbackDto>(pieces)); break;
            case DtType.OFFLINE_PAYCALLBACK:
                bridge.offlinePayCallback(read<PayCallbackDto>(pieces));
                EventCenter.Instance.send(ViewConstant.ViewId.PAY_VIEW, ViewEventConstant.PAY_VIEW_CLOSE);
                break;
            // Here the content is a bare whole number, not JSON: "PAY_CODE;12" hands 12 to
            // googlePay.
            case DtType.PAY_CODE:
                int code = int.Parse(body(pieces), CultureInfo.InvariantCulture);
                BusinessManager.Instance._payOffBiz.googlePay(code);
                break;
        }
    }

    static string body(string[] pieces) => pieces.Length > 1 ? pieces[1] : throw new FormatException("the message has no content");
    /// <summary>
    /// The JSON word null gives a null record and is refused here; malformed JSON throws a
    /// JsonException instead.
    /// </summary>
    static T read<T>(string[] pieces) where T : BaseDto => JsonSerializer.Deserialize<T>(body(pieces)) ?? throw new FormatException("the message is empty");
}
