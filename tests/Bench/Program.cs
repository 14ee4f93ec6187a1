using Glyphora.Bench;

var figures = new Figures();
DrawingFigures.Measure(figures);
return figures.End();
