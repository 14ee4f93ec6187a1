using Glyphora.Bench;

if (args is [StartFigures.Argument])
    return StartFigures.Play();

var figures = new Figures();
LevelFigures.Measure(figures);
DrawingFigures.Measure(figures);
StartFigures.Measure(figures);
return figures.End();
