#pragma once
#include "art/Cosmetics.h"

namespace lumaro {

// Creates the pictures of news stories and promos, such as "news-welcome", and the video "news-clip".
std::vector<ShippedFile> MakeNewsFiles();

}  // namespace lumaro
