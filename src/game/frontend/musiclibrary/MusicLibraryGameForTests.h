#pragma once
#include "engine/app/ScriptedServices.h"
#include "game/robot/GameForTests.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"

namespace lumaro {

// Starts the complete game on a phone with a music library. TGame is GameTest or a class derived from it.
template <class TGame>
class MusicLibraryTestOf : public TGame {
 protected:
  using State = ScriptedMusicLibrary::State;

  std::vector<std::string> Options() const override {
    std::vector<std::string> words = TGame::Options();
    words.insert(words.end(), {"--music-library", "undetermined"});
    return words;
  }
  static ScriptedMusicLibrary& Phone() {
    return *As<ScriptedMusicLibrary>(PlatformServices::Current().musicLibrary.get());
  }
  void Become(State state) {
    Phone().state = state;
    this->template Ask<musickit::MusicKitStatus>().RefreshStatus();
    this->Wait(0.2f);
  }
  bool WaitFor(std::string_view place) {  // also waits until its animation has ended
    const bool isThere = this->Until([&] { return !this->FindAll(place).empty(); });
    this->Wait(1);
    return isThere;
  }
  void Like(std::string_view label) {
    this->template Ask<logic::VexorLegacyClient>().Execute(
        this->template Ask<logic::LikedBeatmapsSystem>().GetAuditToggleBeatmap(*this->Beatmap(label)));
  }
};

}  // namespace lumaro
