#include "game/assets/AssetComponents.h"

#include "game/assets/emoji/StreamableSkeletonTestDialog.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/assets/streaming/SongDownloadProgressElement.h"

namespace lumaro {

void RegisterAssetComponents() { 
  RegisterComponents<GameCamera, SongDownloadProgressElement, StreamableEmoji, StreamableSkeleton, StreamableSkeletonTestDialog, TotalDownloadProgressElement>();
 }

}  // namespace lumaro
