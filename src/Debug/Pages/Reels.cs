/*
 * Offers one button for each outcome that a tester can force on the slot machine. Every button
 * goes through Force, which stores the outcome in the machine's HackSpinType and starts no spin
 * itself. A later press replaces an earlier one.
 */
using Glyphora.Client.Features.SpinKing;

namespace Glyphora.Debug;

/// <summary>What the slot machine's next spins show. Several pages have these buttons.</summary>
public sealed class Reels : OptionPage
{
    const string Group = "Ziva Vuvi Slot";

    [Option(Group, order: 301)]
    public void None() => Force(SpinType.NoReward);

    /// <summary>
    /// Go by the label and the SpinType here, not by the method's name: Attack forces BigCoin1,
    /// Shield SmallCoin2 and Coin3 the Jackpot.
    /// </summary>
    [Option(Group, "BigCoin1", 302)]
    public void Attack() => Force(SpinType.BigCoin1);

    [Option(Group, "BigCoin2", 303)]
    public void AttackSuccess() => Force(SpinType.BigCoin2);

    [Option(Group, "BigCoin3", 304)]
    public void AttackFailed() => Force(SpinType.BigCoin3);

    [Option(Group, "SmallCoin1", 305)]
    public void Raid() => Force(SpinType.SmallCoin1);

    [Option(Group, "SmallCoin2", 306)]
    public void Shield() => Force(SpinType.SmallCoin2);

    [Option(Group, "SmallCoin3", 307)]
    public void Spins() => Force(SpinType.SmallCoin3);

    [Option(Group, "Lemon", 308)]
    public void Bag3() => Force(SpinType.Lemon);

    [Option(Group, "Cherry", 309)]
    public void Bag2() => Force(SpinType.Cherry);

    [Option(Group, "Seven", 310)]
    public void Bag1() => Force(SpinType.Seven);

    [Option(Group, "Jackpot", 311)]
    public void Coin3() => Force(SpinType.Jackpot);

    static void Force(SpinType outcome) => RiroRuzoSlotMachine.Instance.HackSpinType = outcome;
}
