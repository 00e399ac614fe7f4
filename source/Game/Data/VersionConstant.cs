/*
 * Compile-time version constants; assemblies that use them must be rebuilt when a value changes.
 */
namespace Overdrift.Game;

public static class VersionConstant
{
    public const int CLIENT_VERSION_CODE = 92, PACKAGE_RES_VERSION = 163;
    public const string CLIENT_VERSION_NAME = "0.00.92";
    public const byte HTTP_PROTOCOL_HEAD_VERSION = 0;
    public const short HTTP_PROTOCOL_BODY_VERSION = 8;
}
