// Reads boards from a file, one a line, and prints as many of each one's first words as the game's own builder lays out
// with ease. The game tries a hundred times, and then never has to give one up.

using Glyphora.Client;

const int Wanted = 6, FailuresForEach = 4;

var boards = File.ReadAllLines(args[0]);
Parallel.For(0, boards.Length, number =>
{
    var (words, dice) = (boards[number].Split(' '), new Random(number));
    while (!FitWithEase(words, dice))
        words = words[..^1];
    boards[number] = string.Join(' ', words);
});
Console.Write(string.Join('\n', boards));

static bool FitWithEase(string[] words, Random dice)
{
    var (fitted, failed) = (0, 0);
    while (fitted < Wanted && failed < FailuresForEach * (fitted + 2))
    {
        if (CrosswordGenerator.Generate(words, CrosswordGenerator.GridSize, CrosswordGenerator.GridSize, dice) == null)
            failed++;
        else
            fitted++;
    }

    return fitted == Wanted;
}
