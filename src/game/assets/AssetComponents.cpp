/*
 * Passes the component types of assets, emojis and downloads to RegisterComponents in two calls; a
 * new component that templates name must be added to one of the lists.
 */
#include "game/assets/AssetComponents.h"

#include "game/assets/streaming/GameCamera.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/devtools/StreamableSkeletonTestDialog.h"
#include "game/frontend/songinfo/SongDownloadProgressElement.h"

namespace lumaro {

void RegisterAssetComponents() {
  RegisterComponents<GameCamera, SongDownloadProgressElement, SongSelectDataDownloadScreen,
                     TotalDownloadProgressElement>();
  RegisterComponents<StreamableEmoji, StreamableSkeleton, StreamableSkeletonTestDialog>();
}

}  // namespace lumaro
