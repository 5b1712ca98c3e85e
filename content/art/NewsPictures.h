#pragma once
#include "art/Cosmetics.h"

namespace lumaro {

// The pictures of the news stories and promos, such as "news-welcome", and the video "news-clip".
std::vector<ShippedFile> MakeNewsFiles();

}  // namespace lumaro
