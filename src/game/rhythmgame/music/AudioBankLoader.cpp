#include "game/rhythmgame/music/AudioBankLoader.h"

#include "core/objects/NotWritten.h"

namespace lumaro {

AudioBankLoadResult AudioBankLoader::LoadBankImmediately(const std::string& id, TextAsset* audioBankAsset) {
  NotWritten("AudioBankLoader::LoadBankImmediately");
}

}  // namespace lumaro
