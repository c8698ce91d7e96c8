// Names of files are in a code page of their own, whatever the service.
#pragma once

#include <string>
#include <string_view>

// Texts such as the names of characters as parts of file names: what can't stand there becomes "_". And the
// other way round, to show a name from the disk.
std::string FileNameOf(std::string_view text);
std::string FileNameText(std::string_view name);
