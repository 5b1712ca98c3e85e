// Reads all templates, and prints their mistakes. The game would only log them, when the screen opens.
//   read_templates FOLDER PACKED     the second folder has the other assets, to which templates refer
#include <cstdio>
#include <filesystem>
#include <set>

#include "art/SongArt.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "game/GameComponents.h"

using namespace lumaro;

static std::vector<std::string> MistakesIn(const std::filesystem::path& folder, const std::string& packed) {
  RegisterGameComponents();
  Resources::AddFolder(packed);
  Resources::AddFolder(folder);
  ProvideSongArt();
  std::set<std::string> names;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    if (file.path().extension() == ".json") names.insert(file.path().lexically_relative(folder).replace_extension());
  std::vector<TemplateProblem> problems;
  for (const std::string& name : names) ObjectTemplate::Find(name, problems);
  std::vector<std::string> mistakes;
  for (const TemplateProblem& problem : problems) {
    const std::string mistake = Concat(problem.file, ": line ", problem.line, ": ", problem.message);
    // A template that cannot be read at all is tried again by each that uses it.
    if (std::ranges::find(mistakes, mistake) == mistakes.end()) mistakes.push_back(mistake);
  }
  return mistakes;
}

int main(int count, char** words) {
  constexpr std::size_t kMostShown = 10;
  if (count != 3) {
    std::fputs("usage: read_templates FOLDER PACKED\n", stderr);
    return 2;
  }
  const std::vector<std::string> mistakes = MistakesIn(words[1], words[2]);
  for (std::size_t i = 0; i < std::min(mistakes.size(), kMostShown); ++i)
    std::fprintf(stderr, "%s\n", mistakes[i].c_str());
  if (mistakes.size() > kMostShown) std::fprintf(stderr, "and %zu more\n", mistakes.size() - kMostShown);
  return mistakes.empty() ? 0 : 1;
}
