using Glyphora.Client.Features.SpinKing;

namespace Glyphora.Client.Tests;

sealed class SpinSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
        [With(_ => { }), With(popup => popup.ShowPayTable()), With(popup => popup.ShowNoSpins())];

    static Sample With(Action<TZRiroRuzoSlotPopup> turn) => Sample.Of<TZRiroRuzoSlotPopup>(popup =>
    {
        var (spins, end) = (new RiroRuzoEventHandler(), DateTimeCheat.UtcNow.AddHours(77));
        spins.Init(new() { Id = 1, TimeEnd = end, TimeExpire = end, EventDataJson = """{"progress":{"spins":7}}""" });
        popup.Setup(spins);
        turn(popup);
    });
}
