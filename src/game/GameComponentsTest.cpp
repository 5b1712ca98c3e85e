#include <gtest/gtest.h>

#include <filesystem>

#include "art/SongArt.h"
#include "core/callbacks/Unhandled.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/scene/ByName.h"
#include "game/GameComponents.h"

namespace lumaro {

static std::string TextOf(const std::vector<TemplateProblem>& problems) {
  std::string text;
  for (const TemplateProblem& problem : problems)
    text += Concat(problem.file, ":", problem.line, ": ", problem.message, "\n");
  return text;
}

// The test also reports a component that refers to a class that is not registered.
TEST(GameComponents, EachCanBeOpenedBeforeAnybodyHasDrawnIt) {
  RegisterGameComponents();
  Resources::AddFolder("content/resources");
  for (const ComponentType* type : RegisteredComponents()) {
    std::vector<TemplateProblem> problems;
    try {
      ObjectTemplate::Read(ObjectTemplate::Draft(*type), FullName(type->key), problems);
    } catch (const std::exception& error) {
      ADD_FAILURE() << FullName(type->key) << ": " << error.what();
    }
    EXPECT_EQ(TextOf(problems), "") << FullName(type->key);
  }
}

TEST(GameComponents, TheTemplatesOfTheGameHaveNoMistakes) {
  RegisterGameComponents();
  ProvideSongArt();
  const std::filesystem::path folder = "content/resources";
  Resources::AddFolder(folder);
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (file.path().extension() != ".json") continue;
    std::vector<TemplateProblem> problems;
    std::string name = file.path().lexically_relative(folder).replace_extension();
    EXPECT_TRUE(ObjectTemplate::Find(name, problems)) << name;
    // Missing sounds and pictures are no problem here: the build creates them and checks their names.
    std::erase_if(problems, [](const TemplateProblem& problem) {
      return problem.message.find("no asset") != problem.message.npos;
    });
    EXPECT_EQ(TextOf(problems), "");
  }
}

}  // namespace lumaro
