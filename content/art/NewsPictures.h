#pragma once
#include "art/Cosmetics.h"

namespace lumaro {

// The pictures of the news stories and promos, such as "news-welcome".
std::vector<ShippedFile> MakeNewsFiles();

}  // namespace lumaro
