#include "game/devtools/authoring/link/ReaperInstructionParser.h"

#include <gtest/gtest.h>

namespace lumaro {

static std::string InstructionsIn(const std::vector<std::string>& chunks) {
  const auto parser = New<ReaperInstructionParser>();
  std::string found;
  for (const std::string& chunk : chunks)
    parser->GetData(chunk, [&found](const std::string& instruction) { found += Concat("[", instruction, "]"); });
  return found;
}

TEST(ReaperInstructionParser, FindsInstructionsHoweverTheyArrive) {
  const struct {
    std::vector<std::string> chunks;
    const char* expected;
    const char* why;
  } cases[] = {
      {{"!rs!pl:1!re!!rs!st:2!re!"}, "[pl:1][st:2]", "two at once"},
      {{"!rs!pl:", "12.5", "!re!"}, "[pl:12.5]", "one in pieces"},
      {{"!r", "s!pl:1!", "re", "!!", "rs!st:2!re!"}, "[pl:1][st:2]", "markers in pieces"},
      {{"noise!rs!a!re!noise!rs!b!re!noise"}, "[a][b]", "text outside the markers"},
      {{"!rs!!re!"}, "[]", "an empty one"},
      {{"!re!!rs!a!re!!re!"}, "[a]", "an end without a beginning"},
      {{"!rs!lost", "!rs!a!re!"}, "[a]", "an end that never came"},
      {{"!rs!wow! !r? !re!"}, "[wow! !r? ]", "something like a marker"},
      {{"no marker at all"}, "", "nothing"}};
  for (const auto& each : cases) EXPECT_EQ(InstructionsIn(each.chunks), each.expected) << each.why;
}

TEST(ReaperInstructionParser, ForgetsWhatNeverEnds) {
  const std::string block(1 << 16, 'x');
  std::vector<std::string> chunks(1600, block);  // 100 MB
  chunks.front() = "!rs!" + block;
  chunks.push_back("!re!!rs!pl:1!re!");
  EXPECT_EQ(InstructionsIn(chunks), "[pl:1]");
}

}  // namespace lumaro
