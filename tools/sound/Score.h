#pragma once
#include <istream>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// "cut=900 decay=.3": numbers by name. Instruments and tracks are made of them.
class Recipe {
 public:
  void Read(std::istream& words);
  double operator()(std::string_view name, double otherwise) const;

 private:
  std::map<std::string, double, std::less<>> values;
};

// One sign of a line: a note, a drum hit, or a note of a chart.
struct Sign {
  double at = 0, length = 0, step = 0;  // beats
  int digit = 0;                        // degree of the scale, step of the chord or lane; 0: a plain hit
  int semitones = 0;                    // from ' , # b
  float force = 0.8f;                   // x 0.8, X or ! 1, o or ? 0.4
  char flick = 0;                       // ^ v < >
  bool slide = false;                   // ~ joins it to the note before
};

struct Section {
  std::string name;
  int bars = 0;
  std::map<std::string, std::vector<std::string>> lines;  // bars, repeated until the section ends

  std::vector<Sign> ReadLine(const std::string& line) const;  // none when it has no such line
  // What a line such as "light .3 .9" says at a point of the section from 0 to 1.
  double Ramp(const std::string& line, double part, double otherwise) const;
};

struct Track {
  std::string name, instrument;
  std::string reads;  // hits, melody, harmony, bass, chords or arp
  Recipe mix;
};

// A song as it is written: the README beside explains the signs. A mistake is an exception that names its place.
struct Score {
  std::map<std::string, std::string> head;
  std::vector<Track> tracks;
  std::vector<Section> sections;
  std::vector<std::string> form;  // names of sections, in the order of playing

  static Score Read(std::istream& text);
  double Number(const std::string& name, double otherwise) const;
  std::string Text(const std::string& name) const;  // empty: not said
  const Section& Find(const std::string& name) const;
  double Beats() const;
  double SecondsPerBeat() const { return 60 / Number("tempo", 120); }
};

// From the beats of the score to those that are played. With swing, the second sixteenth of each pair comes late.
class Swing {
 public:
  explicit Swing(const Score& score) : second(score.Number("swing", 50) / 100) {}
  double operator()(double beat) const;

 private:
  double second;  // where it falls within the pair; 0.5: straight
};
