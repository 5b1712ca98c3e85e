#include "engine/assets/Resources.h"
#include "game/devtools/authoring/colours/PlaySongScreenTesting.h"
#include "game/devtools/authoring/colours/SongColourImageSaver.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

class SongColours : public GameTest {
 protected:
  template <class T> T* Open(const char* name, const Ref<Transform>& parent = {}) {
    const Ref<SceneObject> prefab = Resources::Load<SceneObject>(Concat("Managed/devtools/", name));
    return Ask<EngineFactory>().InstantiateFromPrefab(prefab, parent)->GetComponent<T>();
  }
};

TEST_F(SongColours, AreSavedForEachSongWithACover) {
  auto* saver = Open<SongColourImageSaver>("SongColours");
  ASSERT_TRUE(Until([saver] { return saver->HasFinished(); }));
  std::size_t pictures = 0;
  for (const auto& file : std::filesystem::directory_iterator(SongColourImageSaver::Folder()))
    pictures += file.file_size() > 0;
  EXPECT_EQ(pictures, Ask<songconfig::SongConfig>().Songs.size());

  auto outside = New<config::SongTemplate>();
  outside->idLabel = "../../kites";
  EXPECT_EQ(SongColourImageSaver::FileNameOf(*outside), ".._.._kites.png");
}

TEST_F(SongColours, AreShownWithTheSong) {
  auto* screen = Open<PlaySongScreenTesting>("SongScreenTest", Ask<EngineFactory>().GetLayer(ScreenLayer::Top));
  const config::SongTemplate& kites = *Beatmap("kites")->Song();
  screen->SetSong(kites.id);
  screen->SetSong(3);  // there is no song with this id
  Wait(1);
  Picture("song-screen");
  EXPECT_EQ(screen->SongInfoElements().at(0)->DrawnSong->idLabel, "kites");
}

}  // namespace

}  // namespace lumaro
