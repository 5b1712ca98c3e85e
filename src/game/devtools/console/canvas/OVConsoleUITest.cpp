#include "game/devtools/console/canvas/OVConsoleUI.h"

#include <atomic>

#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasScaler.h"
#include "game/devtools/console/ConsoleFeature.h"
#include "game/devtools/console/ConsoleForTests.h"
#include "game/devtools/console/OVConsoleConfig.h"
#include "game/devtools/console/canvas/list/OVConsoleUILog.h"

namespace lumaro {

namespace {

// Tests the game's own template with a log of four lines.
class OVConsoleUITest : public ConsoleTest {
 protected:
  OVConsoleUITest() {
    Logger::Init({logger}, /*logRingSize=*/4);
    RegisterEngineComponents();
    ConsoleFeature::RegisterTypes();
    Resources::AddFolder("content/resources");
    view = Instantiate(*OVConsoleConfig::GetExternalUIPrefab())->GetComponent<OVConsoleUI>();
    console->AddExternalUI(*view);
    Frames(2);
  }
  // Returns the rows from top to bottom, without their times.
  std::string Rows() {
    Frames(2);
    const PooledList& list = *view->GetComponentInChildren<PooledList>();
    std::string rows;
    for (int i = 0; i < list.VisibleItemCount(); ++i) {
      const std::string& text = list.GetVisibleItem(i)->GetRectTransform().GetComponentInChildren<Label>()->Text();
      rows += Concat(i == 0 ? "" : " | ", text.substr(text.find('-') + 1));
    }
    return rows;
  }

  OVConsoleUI* view = nullptr;
};

}  // namespace

TEST_F(OVConsoleUITest, UnderAFilterARowStaysAsLongAsTheRingHasItsLine) {
  console->OnLevelClicked(static_cast<int>(LogLevel::Warn));
  Logger::Info("a");
  Logger::Warn("B");
  Logger::Info("c");
  Logger::Warn("D");
  Logger::Info("e");
  EXPECT_EQ(Rows(), "B | D");
  Logger::Info("f");
  Logger::Info("f");
  EXPECT_EQ(Rows(), "D") << "the repeated line has no row";
  console->OnLevelClicked(static_cast<int>(LogLevel::Debug));
  Logger::Info("f");
  EXPECT_EQ(Rows(), "c | D | e | 3x f");
  Logger::Info("f");
  EXPECT_EQ(Rows(), "c | D | e | 4x f");
  console->Clear();
  EXPECT_EQ(Rows(), "");
  EXPECT_EQ(view->GetComponent<CanvasScaler>()->match, 1) << "the screen is wider than high";
}

TEST_F(OVConsoleUITest, LinesLoggedWhileItWasHiddenAppearOnceEach) {
  console->SetVisible(false);
  Logger::Info("a");
  std::thread([] { Logger::Info("b"); }).join();
  console->SetVisible(true);
  EXPECT_EQ(Rows(), "a | b");
}

TEST_F(OVConsoleUITest, SurvivesHugeAndBrokenLinesAndThreadsThatLogWithoutPause) {
  Logger::Info("\xFF <b>bold</b>");
  EXPECT_EQ(Rows(), "\uFFFD <b>bold</b>");
  Logger::Info(std::string(1'000'000, 'a'));
  EXPECT_TRUE(Rows().ends_with(std::string(16'000, 'a')));
  console->SetSelectedLogOnExternalUIs({1});

  std::atomic<bool> stop = false;
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i)
    threads.emplace_back([&stop, i] {
      for (int count = 0; !stop; ++count) Logger::Info(i, count);
    });
  for (int frame = 0; frame < 10 || Logger::Ring()->GetLatestIndex() < 1000; ++frame) Frames(1);
  stop = true;
  for (std::thread& thread : threads) thread.join();
  for (const char* line : {"w", "x", "y", "z"}) Logger::Info(line);
  Frames(60);
  EXPECT_EQ(Rows(), "w | x | y | z");
}

}  // namespace lumaro
