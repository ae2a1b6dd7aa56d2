// The entry point.
Console.WriteLine("霧途");
