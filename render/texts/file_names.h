// Converts between texts and file names. File names always have the same code page, while that of texts
// depends on the regional edition.
#pragma once

#include <string>
#include <string_view>

// `ToFileName` turns a text, such as a character's name, into a part of a file name. Characters that a file
// name can't contain become "_". `FileNameToText` turns a file name into a text that can be shown.
std::string ToFileName(std::string_view text);
std::string FileNameToText(std::string_view name);
