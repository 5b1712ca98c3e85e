/*
 * Reads instruments from lines of text, and plays a track by handing each note to the drum or tone
 * renderer together with the instrument's recipe.
 */
#include "Instruments.h"

#include <sstream>
#include <stdexcept>

void PlayDrum(const Recipe& recipe, const Note& note, std::uint32_t seed, Stereo& out);
void PlayTone(const Recipe& recipe, const Note& note, std::uint32_t seed, Stereo& out);

Instruments Instruments::Read(std::istream& text) {
  Instruments all;
  for (std::string line; std::getline(text, line);) {
    std::istringstream words(line.substr(0, line.find("//")));
    std::string name, kind;
    if (!(words >> name >> kind)) continue;
    if (kind != "drum" && kind != "tone")
      throw std::runtime_error("instrument " + name + " is a drum or a tone, not '" + kind + "'");
    // If a name comes twice, its second line is read into the same recipe.
    Instrument& instrument = all.instruments[name];
    instrument.isDrum = kind == "drum";
    instrument.recipe.Read(words);
  }
  return all;
}

void Instruments::Play(const std::string& instrument, const std::vector<Note>& notes, std::uint32_t seed,
                       Stereo& out) const {
  const auto found = instruments.find(instrument);
  if (found == instruments.end()) throw std::runtime_error("there is no instrument '" + instrument + "'");
  const double loose = found->second.recipe("loose", 0) / 1000;
  for (Note note : notes) {
    // A new seed for each note keeps equal notes from sharing one random sequence.
    ++seed;
    // `loose` is in seconds here. PlayDrum needs a start that is not negative.
    note.at = std::max(0.0, note.at + loose * Noise(seed * 747796405u)());
    (found->second.isDrum ? PlayDrum : PlayTone)(found->second.recipe, note, seed, out);
  }
}
