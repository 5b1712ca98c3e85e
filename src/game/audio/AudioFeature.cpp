#include "game/audio/AudioFeature.h"

#include "game/app/device/AudioExtensions.h"
#include "game/audio/AudioBankLoader.h"
#include "game/config/Config.h"
#include "model/noxaudio.h"

namespace lumaro {

void AudioFeature::BindBootstrap(DiContainer& bootstrap) {
  bootstrap.Bind<AudioBankLoader>();
  bootstrap.Bind<AudioExtensions>();
}

void AudioFeature::BindSession(DiContainer& session) {
  session.Bind<noxaudio::AudioConfig>().FromInstance(Ptr(&Config::Handles().AudioConfigHandle->Data()));
}

}  // namespace lumaro
