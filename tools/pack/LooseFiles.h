#pragma once
#include <filesystem>
#include <initializer_list>
#include <vector>

#include "art/Cosmetics.h"

// Whether a file or folder is newer than this program. Pictures depend only on the program, and painting them is slow.
bool IsUpToDate(const std::filesystem::path& made);

// Fills a folder with what the functions return, unless it is up to date. They run at the same time. The folder appears
// when all its files are written, so an interrupted build leaves none that only looks complete.
void WriteLooseFiles(const std::filesystem::path& folder, const char* extension,
                     std::initializer_list<std::vector<lumaro::ShippedFile> (*)()> makers);
