/*
 * Gives the letter bank one quiet wood sound, whose two falling notes start 0.04 seconds apart.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class LetterBankSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("TileDrop", Asides, [Wood.Play("A4 F4", step: 0.04, level: -8, grow: -6)]), // it lands, and tips over
    ];
}
