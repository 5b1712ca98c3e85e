#pragma once
#include <fstream>
#include <set>

namespace lumaro {

// Writes down how everything on the screen looks at many moments, the notes and their track included. Each moment has a
// line, and then one for each piece, with its path and a checksum of its look. Two runs of one build write the same
// lines, except for an equaliser now and then. So tools/looks can tell what a change alters.
class LookLog {
 public:
  explicit LookLog(const std::string& file);  // an empty name: writes nothing
  void Add(const std::string& moment);        // writes each moment once

 private:
  std::ofstream file;
  std::set<std::string> known;
};

}  // namespace lumaro
