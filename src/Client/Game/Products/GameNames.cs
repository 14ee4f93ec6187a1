namespace Glyphora.Client;

/// <summary>The products that this code builds. A text file names the one that runs.</summary>
public enum GameNames
{
    None = 0,
    Glyphora = 1,
    Brisklet = 2,
    Marlowen = 3,
    Pellicot = 4,
    Sabrevine = 5,
    Tindlecrest = 6,
    Quaverly = 7,
    Rustmere = 8,
    Zephrin = 9,
    Dobbleton = 10,
    Kestrava = 11,
    Mirthwell = 12,
    Halvenor = 14,
    Corvantis = 15,
    Plimsett = 16,
    Ostrelle = 17,
    Thistlewane = 18,
    Embergast = 19,
    Fallowmere = 20,
    Nimbrel = 21,
    Saffrenook = 22,
    Orrinsby = 23,
    Ushermoor = 24,
    Vandremel = 99,
}
