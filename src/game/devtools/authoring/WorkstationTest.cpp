#include "engine/app/EngineLog.h"
#include "game/devtools/authoring/AuthorsGameForTests.h"
#include "game/devtools/authoring/link/ReaperGameLink.h"
#include "game/devtools/authoring/link/ReaperInstructionCache.h"
#include "game/devtools/authoring/link/ReaperService.h"
#include "game/devtools/authoring/play/BeatEditorGameLink.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/platform/VexorPlayerData.h"

namespace lumaro {

namespace {

// The tests run tools/workstation, a second program that acts as the workstation.
class Workstation : public AuthoringTest {
 protected:
  void TearDown() override {
    CloseWorkstation();
    std::string exceptions;
    EngineLog::SetListener([&exceptions](const EngineLogMessage& message) {
      if (message.kind == EngineLogKind::Exception) exceptions += message.text;
    });
    AuthoringTest::TearDown();
    EngineLog::SetListener({});
    EXPECT_EQ(exceptions, "") << "while the game quits";
  }

  void OpenWorkstation(const std::string& file) {
    const std::string command = Concat("tools/workstation ", file, " ", Ask<ReaperService>().Port());
    workstation = popen(command.c_str(), "w");
    ASSERT_TRUE(workstation);
  }
  void Send(const std::string& line) {
    std::fputs((line + "\n").c_str(), workstation);
    std::fflush(workstation);
  }
  void CloseWorkstation() {
    if (workstation) pclose(std::exchange(workstation, nullptr));
  }

  // Waits in real time, because the workstation is another program.
  bool UntilSoon(const std::function<bool()>& holds) {
    for (int i = 0; i < 3000 && !holds(); ++i) {
      Wait(1 / 60.0f);
      usleep(1000);
    }
    return holds();
  }

  int NoteCount() { return Ask<GameInteractionController>().InteractionCount(); }
  int CommandCount() { return Ask<logic::VexorPlayerData>().SaveCount(); }

 private:
  FILE* workstation = nullptr;
};

TEST_F(Workstation, ChangesTheNotesOfTheSongThatPlays) {
  const int before = CommandCount();
  OpenWorkstation("src/game/devtools/authoring/every-note.txt");

  ASSERT_TRUE(UntilSoon([] { return IsPlaying(); })) << "the track is loaded";
  ASSERT_TRUE(UntilSoon([this] { return NoteCount() == 18; })) << "its notes are there: " << NoteCount();
  EXPECT_EQ(Ask<BeatmapInstance>().SongTemplate()->idLabel, "comet");
  ASSERT_TRUE(UntilSoon([] { return Song()->SongTime() > 1; })) << "it plays";

  Send("st:30");
  ASSERT_TRUE(UntilSoon([] { return std::abs(Song()->SongTime() - 30) < 0.1; }));
  Wait(2);
  EXPECT_NEAR(Song()->SongTime(), 30, 0.1) << "it stands still";
  Picture("stopped");

  Send("md:Fewer;144:4;2;25:80:80:1;24:82:82:1;0");
  ASSERT_TRUE(UntilSoon([this] { return NoteCount() == 2; }));
  Wait(1);
  EXPECT_NEAR(Song()->SongTime(), 30, 0.1) << "new notes move nothing";

  Tap("Frame/Pause");
  Tap("Buttons/Resume", 3);
  EXPECT_FALSE(Ask<MusicPlayerPlaybackTime>().IsAudioEngineMusicPlaying()) << "the workstation has stopped it";

  Send("pl:20");
  ASSERT_TRUE(UntilSoon([] { return Song()->SongTime() > 21 && Song()->SongTime() < 25; }));

  Send("md:Wrong;0:4;0;0");
  ASSERT_TRUE(UntilSoon([this] { return Shown<PopupScreen>() != nullptr; }));
  Picture("mistake");
  EXPECT_EQ(NoteCount(), 2) << "the old notes stay";

  EXPECT_EQ(CommandCount(), before) << "no rule has heard of it";
  Tap("Buttons/A");

  Tap("Frame/Pause");
  Tap("Buttons/Quit");
  Tap("Buttons/Yes");
  ReachSongList();
  EXPECT_FALSE(BeatEditorGameLink::HasInstance()) << "only a song has one";
  EXPECT_FALSE(Ask<MusicPlayerPlaybackTime>().IsPausedExternally);
  Send("pl:3");
  const std::string ownTrack = Concat(Beatmap("minnows")->Song_id, " - mine");
  Send("tn:" + ownTrack);
  ASSERT_TRUE(UntilSoon([] { return IsPlaying(); })) << "a new beatmap for another song";
  EXPECT_EQ(Ask<BeatmapInstance>().SongTemplate()->idLabel, "minnows");
  EXPECT_EQ(Ask<BeatmapInstance>().BeatmapTemplate()->BeatmapVariantReference()->idLabel, ownTrack);
  EXPECT_EQ(NoteCount(), 0);

  ReaperGameLink::SetInteractionSounds(true);
  EXPECT_TRUE(BeatEditorGameLink::Instance()->InteractionSounds()) << "the same setting";
  ReaperGameLink::Instance()->Play();
  EXPECT_TRUE(UntilSoon([] { return Song()->SongTime() > 0.5; }));

  EXPECT_FALSE(Application::IsQuitting());
  CloseWorkstation();
  EXPECT_TRUE(UntilSoon([] { return Application::IsQuitting(); }));
}

TEST_F(Workstation, FindsTheGameAtTheSamePortAfterARestart) {
  const int port = Ask<ReaperService>().Port();
  ReaperService::Address->Port = port;
  Tap("Top/Restart", 3);
  ReachSongList();
  EXPECT_EQ(Read("Page/Address"), Concat("127.0.0.1:", port, "  Waiting for connection"));

  OpenWorkstation("/dev/null");
  EXPECT_TRUE(UntilSoon([] { return Read("Page/Address").find("Connected 127.0.0.1:") != std::string::npos; }));
}

// Any web page can make the author's browser open these connections.
TEST_F(Workstation, IsNotMistakenForABrowser) {
  for (const char* request : {"", "GET /picture.png HTTP/1.1\\r\\n\\r\\n",
                              "POST / HTTP/1.1\\r\\n\\r\\n!rs!tn:kites!re!", "\\x16\\x03\\x01"}) {
    const std::string place = Concat("/dev/tcp/127.0.0.1/", Ask<ReaperService>().Port());
    // The game may close the connection before all of it is written.
    const std::string send = Concat("exec 3>", place, " || exit 1; printf '", request, "' >&3; true");
    ASSERT_EQ(std::system(Concat("bash -c \"", send, "\"").c_str()), 0) << request;
  }
  OpenWorkstation("/dev/null");
  Send("pl:3");
  EXPECT_TRUE(UntilSoon([this] { return Ask<ReaperInstructionCache>().GetNextInstruction() == "pl:3"; }));
  Wait(2);
  EXPECT_FALSE(Application::IsQuitting());
  EXPECT_TRUE(Shown<BeatmapSongListScreen>()) << "no song was loaded";
}

}  // namespace

}  // namespace lumaro
