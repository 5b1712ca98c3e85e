#include "game/assets/AssetComponents.h"

#include "game/devtools/StreamableSkeletonTestDialog.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/frontend/songinfo/SongDownloadProgressElement.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"

namespace lumaro {

void RegisterAssetComponents() {
  RegisterComponents<GameCamera, SongDownloadProgressElement, SongSelectDataDownloadScreen, TotalDownloadProgressElement>();
  RegisterComponents<StreamableEmoji, StreamableSkeleton, StreamableSkeletonTestDialog>();
}

}  // namespace lumaro
