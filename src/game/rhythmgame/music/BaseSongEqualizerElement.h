#pragma once
#include "data/Ptr.h"
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class MusicPlayer;
struct MusicStarted;

// The base class of elements in the menus that move to the music of one song. They do not move while another song
// plays, or while their screen is hidden.
class BaseSongEqualizerElement : public Component, public IMusicEQChangeListener {
 public:
  void Setup(Ptr<config::SongTemplate> songToListenOutFor);  // null: any music
  virtual void Clear() = 0;                                  // shows silence
  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override { RefreshPlayingStatus(); }
  void OnDisabled() override { StopListening(); }
  void OnDestroyed() override;

 protected:
  explicit BaseSongEqualizerElement(int bars);
  ~BaseSongEqualizerElement() override;

 private:
  void RefreshPlayingStatus();
  void StopListening();
  void OnMusicStarted(const MusicStarted& event);

  Inject<IMusicEQController> musicEQController{optional};
  Inject<MusicPlayer> musicPlayer{optional};
  Inject<Signal<MusicStarted>> musicStarted{optional};
  int numRealSamples;  // the number of bars that it requests
  Ptr<config::SongTemplate> songTemplate, currentlyPlayingSong;
  bool started = false, isListeningForEQ = false;

 public:
  using Authored = Fields<Component, &BaseSongEqualizerElement::numRealSamples>;
};

// The base class of components that receive the equaliser's values while they are enabled.
class EqualizerListenerElement : public Component, public IMusicEQChangeListener {
 public:
  void OnStarted() override { StartListening(); }
  void OnEnabled() override { StartListening(); }
  void OnDisabled() override;

 private:
  void StartListening();

  Inject<IMusicEQController> musicEQController{optional};
  int numSamples = 32;
  bool isListeningForEQ = false;

 public:
  using Authored = Fields<Component, &EqualizerListenerElement::numSamples>;
};

// Scales an object with one bar of the equaliser.
class AudioScaleEqualizerElement final : public EqualizerListenerElement {
 public:
  void OnStarted() override;
  void MusicEQChanged(std::span<const float> values) override;

 private:
  Ref<Transform> scaleTarget;
  float samplePosition = 0;  // 0: the lowest frequency, 1: the highest
  float minScale = 1, maxScale = 1;

 public:
  using Authored =
      Fields<EqualizerListenerElement, &AudioScaleEqualizerElement::scaleTarget,
             &AudioScaleEqualizerElement::samplePosition, &AudioScaleEqualizerElement::minScale,
             &AudioScaleEqualizerElement::maxScale>;
};

}  // namespace lumaro
