using Glyphora.Bench;

if (args is [StartFigures.Argument])
    return StartFigures.Play();

var figures = new Figures();
if (args is [Marathon.Argument, var levels, .. var product])
{
    Marathon.Play(figures, int.Parse(levels), product.FirstOrDefault());
    return figures.End();
}

if (args is [LevelFigures.CrosswordArgument])
{
    LevelFigures.MeasureCrosswords(figures);
    return figures.End();
}

if (args is [ChallengeFigures.Argument])
{
    ChallengeFigures.Measure(figures);
    return figures.End();
}

if (args is [RewardFigures.Argument])
{
    RewardFigures.Measure(figures);
    return figures.End();
}

if (args is [StoreFigures.Argument])
{
    StoreFigures.Measure(figures);
    return figures.End();
}

if (args is [AdFigures.Argument])
{
    AdFigures.Measure(figures);
    return figures.End();
}

if (args is [BreakFigures.Argument])
{
    BreakFigures.Measure(figures);
    return figures.End();
}

if (args is [SpinFigures.Argument])
{
    SpinFigures.Measure(figures);
    return figures.End();
}

if (args is [LightningFigures.Argument])
{
    LightningFigures.Measure(figures);
    return figures.End();
}

LevelFigures.Measure(figures);
ChallengeFigures.Measure(figures);
LevelFigures.MeasureCrosswords(figures);
DrawingFigures.Measure(figures);
RewardFigures.Measure(figures);
StoreFigures.Measure(figures);
AdFigures.Measure(figures);
BreakFigures.Measure(figures);
SpinFigures.Measure(figures);
LightningFigures.Measure(figures);
StartFigures.Measure(figures);
AnalyticsFigures.Measure(figures);
return figures.End();
