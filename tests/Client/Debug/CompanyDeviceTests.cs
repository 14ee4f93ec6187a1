/*
 * Checks which devices count as the company's own, with the answer kept once it is found, and how
 * the debug log is cut to its length and closed by an error.
 */
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class CompanyDeviceTests : GameFixture
{
    [Theory]
    [InlineData("""{"deviceIds":[null,{"id":"other"},{"id":"OURS"}]}""", true)]
    [InlineData("""{"deviceIds":[{"id":"other"}],"allowedDeviceId":[{"id":"OURS"}]}""", false)]
    [InlineData("""{"deviceIds":null,"allowedAddresses":[{"id":""}]}""", false)]
    public void Only_a_listed_device_is_ours_and_the_answer_is_kept(string lists, bool isOurs)
    {
        var devices = CompanyDevices.Instance;
        devices.Lists = [Json.Read<DeviceLists>(lists.Replace("OURS", DeviceIdPlugin.GetDeviceId()))!];
        var forTesters = new SceneObject("For testers").Add<DisableOnNonCompanyDevice>().Object;
        // The component has asked by now. With the lists emptied, a true answer below can only be
        // the kept one.
        devices.Lists = [];

        Assert.Equal((isOurs, isOurs), (devices.CompanyDevice, forTesters.IsOn));
    }

    [Fact]
    public void The_debug_log_keeps_its_end_and_stops_at_an_error()
    {
        VLMDebug.Log(new string('x', 10_000));
        Seconds(1.5);
        VLMDebug.Log("broken", "#FF0000", isError: true);
        VLMDebug.Log("later");

        // The x's and their markup exceed the limit, so the oldest characters go. "later" is
        // missing because the error before it ended the log.
        Assert.Equal(10_000, VLMDebug.GetLogs().Length);
        Assert.EndsWith("x</color>\n0001.50s: <color=#FF0000>broken</color>\n", VLMDebug.GetLogs());
    }
}
