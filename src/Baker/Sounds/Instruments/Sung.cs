namespace Baker.Sounds;

/// <summary>An instrument of one long breath or bow: it plays phrases, in which pitch and loudness flow from note to note.</summary>
abstract class Sung : Instrument
{
    /// <summary>Seconds in which a phrase begins, changes its note, and ends.</summary>
    public required double Rise, Glide, Fade;

    /// <summary>Seconds before a held note begins to tremble, how often a second, and by how many semitones.</summary>
    public required double TrembleWait, TrembleRate, Tremble;

    /// <summary>How far loudness trembles along.</summary>
    public double TrembleLevel;

    /// <summary>How much of the loudness is left for a moment between tied notes, and between repeated ones.</summary>
    public double Tie = 0.85, Tongue = 0.35;

    /// <summary>Seconds by which it starts early, so that it is heard on the beat.</summary>
    public double Lead;

    protected const int Step = 64;
    protected const int Overtones = 28;

    /// <summary>Writes the level of every overtone at a pitch and a loudness from 0 to 1.</summary>
    /// <param name="fresh">How newly the note has begun, from 1 down to 0.</param>
    protected abstract void Timbre(double hz, double force, double fresh, Span<double> levels);

    /// <summary>Adds breath or bow to a stretch of the phrase.</summary>
    protected abstract void Rub(Span<float> sound, Filter[] filters, double hz, double level, double fresh, Chance chance);

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, Chance chance)
    {
        for (int first = 0, next; first < notes.Count; first = next)
        {
            next = first + 1;
            while (next < notes.Count && notes[next].Joined) next++;
            var phrase = notes.Skip(first).Take(next - first).ToList();
            into.Add(Phrase(phrase, chance), phrase[0].Start - Lead, 1, pan);
        }
        Biquad.Raise(into, Body);
    }

    Span<float> Phrase(List<Note> notes, Chance chance)
    {
        var start = notes[0].Start;
        var end = notes[^1].End - start;
        var sound = Scratch.Take(Wave.Samples(end + Fade * 8) / Step * Step);
        var tone = new Tone(Overtones);
        var filters = new Filter[2];
        Span<double> levels = stackalloc double[Overtones], moods = stackalloc double[Overtones];

        var index = 0;
        double pitch = notes[0].Pitch, hz = notes[0].Hz, loud = 0, force = notes[0].Force, turn = 0, waver = 0, shiver = 0;
        var span = (double)Step / Wave.Rate;
        for (var at = 0; at < sound.Length; at += Step)
        {
            var time = at * span / Step;
            while (index + 1 < notes.Count && time >= notes[index + 1].Start - start) index++;
            var note = notes[index];
            var age = time - (note.Start - start);

            var goal = note.Pitch + (note.Grace != 0 && age < 0.075 ? note.Grace : 0);
            pitch += (goal - pitch) * (1 - Math.Exp(-span / Glide));
            waver += (chance.Bell() - waver) * 0.02;
            shiver += (chance.Bell() - shiver) * 0.05;

            // The longer a note is held and the more it means, the more it trembles.
            var trembling = note.Length < TrembleWait + 0.2 ? 0
                : Smooth((age - TrembleWait) / (0.3 + 0.35 * note.Length)) * Smooth((note.Length - age) / 0.15 + 0.4) * (0.5 + 0.8 * force);
            turn += span * TrembleRate * (1 + 0.8 * waver);
            var tremble = Math.Sin(2 * Math.PI * turn) * trembling * (1 + 2.5 * waver);

            var slide = note.Slide * Math.Exp(-Math.Pow(Math.Max(age, 0) / 0.11, 1.5));
            var scoop = index == 0 ? -0.35 * Math.Exp(-Math.Max(age, 0) / 0.03) : 0;
            var bent = 440 * Math.Pow(2, (pitch + slide + scoop + Tremble * tremble + 0.12 * waver - 69) / 12);

            force += (note.Force - force) * (1 - Math.Exp(-span / 0.06));
            var wanted = time > end ? 0 : Swell(notes, index, age);
            loud += (wanted - loud) * (1 - Math.Exp(-span / (wanted > loud ? Rise : Fade)));
            var level = loud * Amplitude(force) * (1 + TrembleLevel * tremble + 0.15 * shiver);

            var fresh = (index == 0 || notes[index - 1].Pitch == note.Pitch ? 1 : 0.25) * Math.Exp(-Math.Max(age, 0) / 0.045);
            Timbre(bent, Math.Clamp(force * (0.75 + 0.25 * loud) + 0.08 * TrembleLevel * tremble, 0, 1), fresh, levels);
            for (var k = 0; k < Overtones; k++)
            {
                // No breath and no bow holds all overtones alike, the high ones least, and none before it has found its tone.
                moods[k] += (chance.Even() - moods[k]) * 0.03;
                levels[k] *= level * (1 + moods[k] * Math.Min(3, 1 + 0.3 * k) * (1 + 1.5 * fresh));
            }
            var stretch = sound.Slice(at, Step);
            tone.Add(stretch, hz, bent, levels);
            Rub(stretch, filters, bent, level, fresh, chance);
            hz = bent;
        }
        return sound;
    }

    /// <summary>A held note opens and closes again, the wider the longer it is; between two notes the breath gives way a little.</summary>
    double Swell(List<Note> notes, int index, double age)
    {
        var note = notes[index];
        var depth = Math.Min(0.4, 0.15 + 0.15 * note.Length);
        var opening = note.Length > 0.6 ? 1.05 - depth * (1 - Math.Sin(Math.PI * Math.Pow(Math.Clamp(age / note.Length, 0, 1), 0.8))) : 0.92;
        if (index + 1 == notes.Count) return opening;
        var gap = notes[index + 1].Pitch == note.Pitch ? Tongue : Tie;
        return note.Length - age < 0.035 ? opening * gap : opening;
    }
}
