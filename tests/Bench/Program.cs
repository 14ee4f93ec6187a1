using Glyphora.Bench;

var figures = new Figures();
LevelFigures.Measure(figures);
DrawingFigures.Measure(figures);
return figures.End();
