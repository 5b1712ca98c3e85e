#pragma once

namespace lumaro {

// What templates may name of assets, emojis and downloads.
void RegisterAssetComponents();

}  // namespace lumaro
