#pragma once
#include "data/Ptr.h"
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/equaliser/IMusicEQController.h"
#include "model/config.fwd.h"

namespace lumaro {

class FrequencyRangeListener;
class MusicPlayer;
struct MusicStarted;

// Something in the menus that moves with one song's music.
class BaseSongEqualizerElement : public Component {
 public:
  virtual void Setup(Ptr<config::SongTemplate> songToListenOutFor) = 0;  // none: any music
  using Authored = Fields<Component>;
};

// Grows and shrinks with the music, while its own song plays.
class ScalingEqualizerElement final : public BaseSongEqualizerElement, public IMusicEQChangeListener {
 public:
  void Setup(Ptr<config::SongTemplate> songToListenOutFor) override;
  void MusicEQChanged(std::span<const float> values) override;
  void OnStarted() override;
  void OnEnabled() override { RefreshPlayingStatus(); }
  void OnDisabled() override { StopListening(); }
  void OnDestroyed() override;

 private:
  bool ActiveSongIsCurrentlyPlaying() const { return !songTemplate || songTemplate == currentlyPlayingSong; }
  void RefreshPlayingStatus();
  void StopListening();
  void SetScale(float scale);
  void OnMusicStarted(const MusicStarted& event);

  Inject<IMusicEQController> musicEQController{optional};
  Inject<MusicPlayer> musicPlayer;
  Inject<Signal<MusicStarted>> musicStarted;
  Ref<Transform> transformToScale;
  Vec3 minScale{1, 1, 1}, maxScale{1, 1, 1};
  int numRealSamples = 1;
  Ptr<config::SongTemplate> songTemplate, currentlyPlayingSong;
  int numSamplesActive = -1;  // as registered; -1: not listening
  bool started = false;

 public:
  using Authored = Fields<BaseSongEqualizerElement, &ScalingEqualizerElement::transformToScale, &ScalingEqualizerElement::minScale,
                          &ScalingEqualizerElement::maxScale, &ScalingEqualizerElement::numRealSamples>;
};

// Hears the equaliser while it is enabled.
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

// Grows and shrinks with one bar of the equaliser.
class AudioScaleEqualizerElement final : public EqualizerListenerElement {
 public:
  void MusicEQChanged(std::span<const float> values) override;

 private:
  Ref<Transform> scaleTarget;
  float samplePosition = 0;  // 0 to 1: from the lowest tone to the highest
  float minScale = 1, maxScale = 1;

 public:
  using Authored = Fields<EqualizerListenerElement, &AudioScaleEqualizerElement::scaleTarget, &AudioScaleEqualizerElement::samplePosition,
                          &AudioScaleEqualizerElement::minScale, &AudioScaleEqualizerElement::maxScale>;
};

// Hands the lowest tones to whatever turns or grows with a frequency.
class FrequencyRotatorUIElement final : public EqualizerListenerElement {
 public:
  void MusicEQChanged(std::span<const float> values) override;

 private:
  Ref<FrequencyRangeListener> fascinatorListener;

 public:
  using Authored = Fields<EqualizerListenerElement, &FrequencyRotatorUIElement::fascinatorListener>;
};

}  // namespace lumaro
