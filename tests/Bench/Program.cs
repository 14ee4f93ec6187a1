using Glyphora.Bench;

if (args is [StartFigures.Argument])
    return StartFigures.Play();

var figures = new Figures();
StartFigures.Measure(figures);
LevelFigures.Measure(figures);
DrawingFigures.Measure(figures);
return figures.End();
