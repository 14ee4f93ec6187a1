using Glyphora.Client.Features.Store;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>Answers the billing's sheet, in any language, and makes payments go wrong as real ones do.</summary>
sealed class Till(Session session)
{
    const double Patience = 10, Leaving = 0.6;

    static BillingPlugin Billing => BillingPlugin.Instance;

    /// <param name="answer">"pay", "cancel", or "hold" for a payment whose money comes later.</param>
    public void Answer(string answer)
    {
        Billing.HackHoldNext = answer == "hold";
        Press(answer == "cancel" ? "billing_cancel_upper" : "billing_buy_upper");
        session.Pass(Leaving);
    }

    public void Fail(int code)
    {
        Billing.HackFailNext = code;
        Answer("pay");
    }

    /// <summary>Pays, and kills the game before it hears of that, or before the billing hears of the goods.</summary>
    public void KillWhen(string step)
    {
        Billing.HackStopAt = Enum.Parse<BillingStep>(step, ignoreCase: true);
        Press("billing_buy_upper");
        if (!session.PassUntil(() => Billing.HasStopped, Patience))
            throw new Failure($"The purchase was never {step}.");
        session.Kill();
    }

    public void Settle()
    {
        Billing.HackSettle();
        session.Pass(Leaving);
    }

    void Press(string name)
    {
        SceneObject? button = null;
        var obstacle = "";
        if (!session.PassUntil(() => (button = session.Eyes.Find(name, isText: false, out obstacle)) != null, Patience))
            throw new Failure($"The billing asks nothing. {obstacle}");
        session.Touch([session.Eyes.Middle(button!)], 0);
    }
}
