#pragma once
#include <istream>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Reads a number such as "-.5". Throws an exception that names the word if it is anything else.
double NumberFrom(const std::string& word);

// Named numbers such as "cut=900 decay=.3". They describe instruments and tracks.
class Recipe {
 public:
  void Read(std::istream& words);
  double operator()(std::string_view name, double otherwise) const;

 private:
  std::map<std::string, double, std::less<>> values;
};

// One step of a line: a note, a drum hit, or a note of a chart.
struct Sign {
  double at = 0, length = 0, step = 0;  // in beats
  // The degree of the scale, the note of the chord, or the lane; 0: a hit without a digit.
  int digit = 0;
  int semitones = 0;    // from the signs ' , # b
  float force = 0.8f;   // x is 0.8, X or ! is 1, : is 0.65, o or ? is 0.4
  char flick = 0;       // ^ v < >
  bool slide = false;   // ~ joins it to the previous note
  double untilBar = 0;  // the beats from its start to the next bar line
};

struct Section {
  std::string name;
  std::string root;  // the section that it varies ("like"), or its own name
  int bars = 0, beatsInBar = 4;
  std::map<std::string, std::vector<std::string>> lines;  // the bars of each line; they repeat until the section ends

  double Beats() const { return bars * beatsInBar; }
  std::vector<Sign> ReadLine(const std::string& line) const;  // empty if there is no such line
  // Returns the value of a line such as "light .3 .9" at a point of the section, from 0 to 1.
  double Ramp(const std::string& line, double part, double otherwise) const;
  int Lift() const { return static_cast<int>(Ramp("lift", 0, 0)); }  // semitones by which the section is transposed
};

struct Track {
  std::string name, instrument;
  std::string reads;  // hits, melody, harmony, bass, chords or arp
  Recipe mix;
};

// The text of a song. content/songs/README.md explains its signs. A mistake throws an exception that names its place.
struct Score {
  std::map<std::string, std::string> head;
  std::vector<Track> tracks;
  std::vector<Section> sections;
  std::vector<std::string> form;  // the names of the sections in the order of playing

  static Score Read(std::istream& text);
  double Number(const std::string& name, double otherwise) const;
  std::string Text(const std::string& name) const;  // empty if it is not set
  const Section& Find(const std::string& name) const;
  bool IsKnownLine(const std::string& name) const;  // a track, a chart, or what every song has, such as "chords"
  // What the picture shows: "chorus" for the section of the preview and all that vary it, "calm" where the kick drum is
  // silent, and "verse" for the others.
  std::string PartOf(const Section& section) const;
  int BeatsInBar() const { return static_cast<int>(Number("beats", 4)); }
  double Beats() const;
  double SecondsPerBeat() const { return 60 / Number("tempo", 120); }
};

// Converts beats of the score to beats with swing: the second sixteenth of each pair comes later.
class Swing {
 public:
  explicit Swing(const Score& score) : second(score.Number("swing", 50) / 100) {}
  double operator()(double beat) const;

 private:
  double second;  // the position of the second sixteenth in the pair; 0.5: no swing
};
