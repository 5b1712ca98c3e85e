#pragma once
#include "engine/ui/InputField.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/frontend/songcollection/list/SongListSongElement.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

// Starts the complete game. The tests can read the list of songs, and search and like songs.
class SongCollectionGameTest : public GameTest {
 protected:
  static SongCollection_SongListFiller& List() { return *FindComponents<SongCollection_SongListFiller>().at(0); }
  static std::string Listed() {  // returns, for example, "[Your songs] kites moths [Waiting in boxes] ferry"
    std::string text;
    for (const SongListEntry& entry : List().Configs())
      text += Concat(text.empty() ? "" : " ", entry.Song ? entry.Song->idLabel : "[" + entry.Title + "]");
    return text;
  }
  static SceneObject& Row(std::string_view label) {
    for (const Ref<SongListItem>& row : List().ActiveElements())
      if (row->Config().Song && row->Config().Song->idLabel == label) return *row->Owner();
    throw Error(Concat(label, " is not in view"));
  }
  void Like(std::string_view label) {
    Tap(*Row(label).GetComponent<SongListSongElement>()->HeartSourceLocation()->Owner());
  }
  void Type(std::string_view text) {
    FindAll("Songs/Search").at(0)->GetComponent<InputField>()->SetText(text);
    Wait(0.1f);
  }
  std::string Chosen() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->idLabel; }
};

}  // namespace lumaro
