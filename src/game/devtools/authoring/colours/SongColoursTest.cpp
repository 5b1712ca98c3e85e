/*
 * Runs both menu entries in the game and checks what they leave behind. The first test counts the
 * saved pictures and checks a file name, and the second follows the song on the test screen until
 * the entry closes it.
 */
#include "game/devtools/authoring/colours/PlaySongScreenTesting.h"
#include "game/devtools/authoring/colours/SongColourImageSaver.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/robot/GameForTests.h"
#include "logic/profile/FrontendStateData.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

using SongColours = GameTest;

TEST_F(SongColours, AreSavedForEachSongWithACover) {
  PressEntry("QA/Save song colours");
  // The saver removes its object after the last picture, so its absence means that the files are
  // written.
  ASSERT_TRUE(Until([] { return FindComponents<SongColourImageSaver>().empty(); }));
  std::size_t pictures = 0;
  for (const auto& file : std::filesystem::directory_iterator(SongColourImageSaver::Folder()))
    pictures += file.file_size() > 0;
  // This holds only if each configured song has a cover, since the saver passes over the others,
  // and if the folder has no other files.
  EXPECT_EQ(pictures, Ask<songconfig::SongConfig>().Songs.size());

  auto outside = New<config::SongTemplate>();
  outside->idLabel = "../../kites";
  EXPECT_EQ(SongColourImageSaver::FileNameOf(*outside), ".._.._kites.png");
}

TEST_F(SongColours, AreShownWithTheSong) {
  PressEntry("QA/Song colours");
  PlaySongScreenTesting* screen = FindComponents<PlaySongScreenTesting>().at(0);
  const auto label = [screen] { return screen->SongInfoElements().at(0)->DrawnSong->idLabel; };
  EXPECT_EQ(label(), Ask<logic::FrontendStateData>().SelectedBeatmap()->Song()->idLabel);
  screen->SetSong(Beatmap("kites")->Song()->id);
  // The label must still be "kites" afterwards, because an unknown id leaves the screen as it was.
  screen->SetSong(3);  // there is no song with this id
  Wait(1);
  Picture("song-screen");
  EXPECT_EQ(label(), "kites");
  PressEntry("QA/Song colours");
  EXPECT_TRUE(FindComponents<PlaySongScreenTesting>().empty());
}

}  // namespace

}  // namespace lumaro
