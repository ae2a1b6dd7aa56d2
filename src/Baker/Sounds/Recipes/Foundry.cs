namespace Baker.Sounds;

/// <summary>Makes an effect from its recipe.</summary>
static class Foundry
{
    const double Usual = -16;
    const double Ceiling = 0.84;

    /// <summary>Seconds of room for a flute that starts a little early; cut off again at the end.</summary>
    const double Early = 0.06;

    /// <summary>By how much the layers of a further take differ from those of the first.</summary>
    const double Unlike = 0.16;

    /// <summary>By which part of the time between them what returns comes too early or too late.</summary>
    const double Unsteady = 0.3;

    /// <param name="take">Which one of several.</param>
    public static Wave Make(Recipe recipe, int take = 0)
    {
        var dry = Place(recipe, take);
        if (!recipe.IsWide)
            for (var i = 0; i < dry.Length; i++) dry.Left[i] = dry.Right[i] = (dry.Left[i] + dry.Right[i]) / 2;
        // A tap is so short that it would have to be a needle to be as loud as a bell: whoever is softer has lower peaks, too.
        var ceiling = Ceiling * Decibel.ToGain(Math.Min(0, recipe.Loud));
        for (var round = 0; round < 3; round++)
        {
            dry.Scale(Decibel.ToGain(Usual + recipe.Loud - Loudness.Short(dry)));
            Limiter.Press(dry, ceiling);
        }
        return Trim(dry);
    }

    /// <summary>The sound of a place, which goes on for as long as somebody is there.</summary>
    public static Wave MakeLoop(Recipe recipe)
    {
        var loop = Place(recipe, 0).Loop(Wave.Samples(recipe.Loop), Wave.Samples(Early));
        loop.Scale(Decibel.ToGain(Usual + recipe.Loud - Loudness.Whole(loop)));
        Limiter.Press(loop, Ceiling);
        return loop;
    }

    /// <summary>All layers, and what the space gives back of them.</summary>
    static Wave Place(Recipe recipe, int take)
    {
        var length = recipe.Layers.Max(layer => layer.At + layer.For + layer.Times * layer.Every + layer.Again * layer.After) + 3;
        var dry = new Wave(Wave.Samples(length));
        // Two layers with the same chance would be two echoes of one noise, and sound of tin.
        foreach (var (i, layer) in recipe.Layers.Index())
            Add(take == 0 ? layer : layer with { Stray = Math.Max(layer.Stray, Unlike) }, dry, new Chance($"{recipe.Name} {i} {take}"));

        var answers = new List<Wave>();
        foreach (var (space, share) in ((Reverb, double)[])[(Reverb.Room, recipe.Room), (Reverb.Hall, recipe.Hall)])
        {
            if (share == 0) continue;
            var answer = new Wave(dry.Length);
            answer.Add(dry, share / 100);
            space.Answer(answer);
            answers.Add(answer);
        }
        foreach (var answer in answers) dry.Add(answer, 1);
        Biquad.LowCut(dry, 50);
        Biquad.HighCut(dry, 14000);
        return dry;
    }

    static void Add(Layer layer, Wave into, Chance chance)
    {
        for (var round = 0; round <= layer.Again; round++)
            AddRound(layer, into, Early + layer.At + layer.After * (round + (round == 0 ? 0 : Unsteady * chance.Even())), chance);
    }

    static void AddRound(Layer layer, Wave into, double from, Chance chance)
    {
        for (var i = 0; i < layer.Times; i++)
        {
            var start = from + layer.Every * (i + (i == 0 ? 0 : layer.Stray * chance.Even()));
            var shift = Math.Pow(2, layer.Stray * chance.Even() / 2);
            var level = Decibel.ToGain(layer.Level + layer.Stray * 6 * chance.Even());
            // More of it far out than in the middle: it is all around.
            var pan = layer.Spread == 0 ? 0 : layer.Spread / 100 * Math.Cbrt(chance.Even());
            if (layer.Kind == "play") Play(layer, into, start, shift, level, pan, chance);
            else into.Add(Sound(layer, shift, chance), start, level, pan);
        }
    }

    static float[] Sound(Layer layer, double shift, Chance chance) => layer.Kind switch
    {
        "noise" => Noise(layer, shift, chance),
        "tone" => Hum(layer, shift, chance),
        "sing" => new Voice(layer with { For = layer.For * Math.Pow(2, layer.Stray * chance.Even()) }, shift, chance).Sing(),
        _ => throw new FormatException($"unknown sound {layer.Kind}"),
    };

    /// <summary>play INSTRUMENT NOTE NOTE...: the notes follow each other.</summary>
    static void Play(Layer layer, Wave into, double start, double shift, double level, double pan, Chance chance)
    {
        var notes = layer.What[1..].Select((name, i) => new Note(start + i * layer.Every, layer.For)
        {
            Pitch = Pitch(name) + 12 * Math.Log2(shift),
            Force = layer.Force,
            Joined = i > 0 && layer.For >= layer.Every,
        }).ToList();
        var played = new Wave(into.Length);
        Orchestra.Find(layer.What[0]).Play(notes, played, pan, chance);
        Hush(played, notes[^1].End);
        into.Add(played, level);
    }

    /// <summary>An effect has no time for bells that ring out.</summary>
    static void Hush(Wave wave, double from)
    {
        const double seconds = 0.4;
        for (var i = Wave.Samples(from); i < wave.Length; i++)
        {
            var left = Math.Max(0, 1 - ((double)i / Wave.Rate - from) / seconds);
            wave.Left[i] *= (float)(left * left);
            wave.Right[i] *= (float)(left * left);
        }
    }

    static int Pitch(string name)
        => "C D EF G A B".IndexOf(name[0]) + (name[1] == 'b' ? -1 : name[1] == '#' ? 1 : 0) + 12 * (name[^1] - '0' + 1);

    static float[] Noise(Layer layer, double shift, Chance chance)
    {
        var sound = new float[Wave.Samples(layer.For)];
        var centre = new Curve(layer.What[0]);
        var (first, second) = (new Filter(), new Filter());
        var (flicker, goal, gain) = (1.0, 1.0, 0.0);
        var q = 1 / layer.Wide;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Wave.Rate;
            if (i % 32 == 0)
            {
                var hz = centre.At(time / layer.For);
                first.Tune(hz * shift, q);
                second.Tune(hz * shift, q);
                gain = 1 / Math.Sqrt(hz * layer.Wide / 4000);
                if (layer.Flicker > 0 && (chance.Even() + 1) / 2 < layer.Flicker * 32 / Wave.Rate) goal = 0.25 + 1.6 * Math.Pow((chance.Even() + 1) / 2, 2);
            }
            flicker += (goal - flicker) * 0.01;
            first.Step(chance.Even());
            second.Step(first.Band);
            sound[i] = (float)(second.Band * layer.Envelope(time) * flicker * gain);
        }
        return sound;
    }

    static float[] Hum(Layer layer, double shift, Chance chance)
    {
        const int step = 32;
        var sound = new float[(Wave.Samples(layer.For) + step - 1) / step * step];
        var pitch = new Curve(layer.What[0]);
        var tone = new Tone((int)layer.Rich);
        var levels = new double[(int)layer.Rich];
        for (var at = 0; at < sound.Length; at += step)
        {
            var (time, next) = ((double)at / Wave.Rate, (double)(at + step) / Wave.Rate);
            var (from, to) = (pitch.At(time / layer.For) * shift, pitch.At(next / layer.For) * shift);
            var flicker = layer.Flicker > 0 ? 0.7 + 0.3 * Math.Sin(2 * Math.PI * layer.Flicker * time) : 1;
            for (var k = 1; k <= levels.Length; k++)
                levels[k - 1] = k * to < 14000 ? 0.4 * flicker * layer.Envelope(next) / Math.Pow(k, 1.3) : 0;
            tone.Add(sound.AsSpan(at, step), from, to, levels);
        }
        return sound;
    }

    /// <summary>Begins with the first sample that is heard and ends with the last.</summary>
    static Wave Trim(Wave wave)
    {
        const float silence = 0.0006f;
        var (start, end) = (0, wave.Length - 1);
        while (start < end && IsSilent(start)) start++;
        while (end > start && IsSilent(end)) end--;
        var trimmed = wave.Cut(Math.Max(0, start - 20), Math.Min(wave.Length, end + 20));
        var fade = Math.Min(Wave.Samples(0.045), trimmed.Length / 4);
        for (var i = 0; i < trimmed.Length; i++)
        {
            var gain = Math.Min(1, Math.Min(i / 20f, (trimmed.Length - 1 - i) / (float)fade));
            trimmed.Left[i] *= gain;
            trimmed.Right[i] *= gain;
        }
        return trimmed;

        bool IsSilent(int i) => Math.Abs(wave.Left[i]) + Math.Abs(wave.Right[i]) < 2 * silence;
    }
}
