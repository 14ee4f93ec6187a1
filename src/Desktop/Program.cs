Console.WriteLine("Glyphora");
