/*
 * Texts here are bytes in `g_codePage`, in which a "|" code switches the code page for what
 * follows it. Decoding walks from code to code and joins the pieces as UTF-8. Encoding goes the
 * other way: it looks for one code page that has all the letters, converts the whole text to it
 * and, if it isn't `g_codePage`, puts its code before the first foreign letter. `g_codePage` and
 * `g_useCharsetCode` steer both directions, so a text has to be decoded under the same settings
 * under which it was encoded.
 */
#include "render/texts/text_encoding.h"

#include <algorithm>
#include <iterator>
#include <set>

#include "core/mbcs.h"
#include "platform/encoding.h"
#include "platform/locale.h"
#include "render/fonts.h"
#include "render/texts/char_sets.h"

namespace {

// Inserts a character set code before the first letter that isn't ASCII. So a command at the beginning of the
// text is still recognised.
std::string InsertCharsetCode(std::string text, int codePage) {
    // Without the cast, a signed `char` would make these bytes negative, and none would be found.
    const auto isForeign = [](char c) { return static_cast<unsigned char>(c) >= 0x80; };
    const auto first = std::ranges::find_if(text, isForeign) - text.begin();
    // In a text of pure ASCII, `first` is the end, so the code is appended there.
    return text.insert(first, MakeCharsetCode(codePage));
}

// Players may type something that looks like a character set code, for example "|81". This inserts a real
// code after the "|", so that the typed characters are shown as they are.
std::string EscapeCharsetBars(std::string_view letters, int codePage) {
    // If the code for `codePage` is "|00", "a|81" becomes "a||0081": a plain bar, a real code, and
    // "81" as ordinary characters. The inserted code names the code page that is already in force,
    // so the letters after it keep their meaning.
    std::string text;
    for (std::size_t bar; (bar = FindCharsetCode(letters, codePage)) < letters.size();) {
        text.append(letters, 0, bar + 1).append(MakeCharsetCode(codePage));
        letters.remove_prefix(bar + 1);
    }
    return text.append(letters);
}

// Returns each letter of the text once, without those that no character set has, such as emoji.
std::string RemoveUnencodableLetters(const std::string& utf8) {
    // The views point into `utf8`. The set sorts the letters, so the result only serves to look
    // for a code page and can't be shown.
    std::set<std::string_view> letters;
    for (std::size_t i = 0, next; i < utf8.size(); i = next) {
        // Bytes of the form 10xxxxxx continue a letter, so the three bytes e2 82 ac are taken as
        // one.
        next = i + 1;
        while (next < utf8.size() && (static_cast<unsigned char>(utf8[next]) & 0xc0) == 0x80) ++next;
        letters.insert(std::string_view(utf8).substr(i, next - i));
    }
    std::string known;
    for (const std::string_view letter : letters) {
        const auto has = [&](int codePage) { return platform::CanEncode(letter, codePage); };
        if (std::ranges::any_of(kCharsets, has, &CharsetRow::codePage)) known += letter;
    }
    return known;
}

}  // namespace

std::size_t FindNextLetter(std::string_view text, std::size_t position, int& codePage) {
    // `position` may be at most the length of the text, because `substr` throws beyond that.
    if (StartsWithCharsetCode(text.substr(position))) {
        codePage = CharsetToCodePage(ParseCharsetCode(text.substr(position)));
        return position + kCharsetCodeLength;
    }
    std::size_t next = NextChar(text, position, codePage);
    // A letter followed by two marks is passed in one step, so that nothing can be cut off between
    // them.
    while (next < text.size() && platform::IsCombiningMark(static_cast<unsigned char>(text[next]), codePage))
        ++next;
    return next;
}

std::string MakeCharsetCode(int codePage) {
    if (!g_useCharsetCode) return {};
    constexpr char kDigits[] = "0123456789abcdef";
    const int charset = CodePageToCharset(codePage);
    // Character set 129 is 0x81 and gives "|81". The number has to fit into one byte, or the first
    // index would leave the table.
    return {'|', kDigits[charset >> 4], kDigits[charset & 15]};
}

std::string AddCharsetCode(const std::string& text) {
    return StartsWithCharsetCode(text) ? text : MakeCharsetCode() + text;
}

bool HasCharsetCode(std::string_view text) { return FindCharsetCode(text) < text.size(); }

std::string AddCharsetCodeIfNeeded(const std::string& text) {
    // Only the part before the first code is tested, because the text itself says how the rest is
    // to be read.
    return IsReadableByAll(text.substr(0, FindCharsetCode(text))) ? text
                                                                  : InsertCharsetCode(text, g_codePage);
}

std::string DecodeCharsetCodes(std::string_view text) {
    return g_useCharsetCode ? TextToUtf8(text) : std::string(text);
}

int GetDecodedTextCodePage() {
    constexpr int kUtf8 = 65001;
    return g_useCharsetCode ? kUtf8 : g_codePage;
}

std::string TextToUtf8(std::string_view text) {
    std::string utf8;
    for (int codePage = g_codePage; !text.empty();) {
        // The search needs the current code page, because in double-byte code pages such as 932
        // the byte of "|" can also be the second half of a letter.
        const std::size_t end = FindCharsetCode(text, codePage);
        utf8 += platform::ToUtf8(text.substr(0, end), codePage);
        // Without a further code there is nothing to parse, and `remove_prefix` would go beyond
        // the end.
        if (end == text.size()) break;
        codePage = CharsetToCodePage(ParseCharsetCode(text.substr(end)));
        text.remove_prefix(end + kCharsetCodeLength);
    }
    return utf8;
}

int GetUserLocaleCodePage() { return CharsetToCodePage(LocaleToCharset(platform::UserLocale())); }

int FindCodePage(const std::string& utf8) {
    // Tries `g_codePage` first, because it needs no code, then the code page of the player's
    // system, then the table in its order.
    const auto find = [](const std::string& letters) {
        const auto hasAll = [&](int codePage) { return platform::CanEncode(letters, codePage); };
        if (hasAll(g_codePage)) return g_codePage;
        // Without codes, a text couldn't say that it uses another code page.
        if (!g_useCharsetCode) return 0;
        if (hasAll(GetUserLocaleCodePage())) return GetUserLocaleCodePage();
        const auto row = std::ranges::find_if(kCharsets, hasAll, &CharsetRow::codePage);
        return row == std::end(kCharsets) ? 0 : row->codePage;
    };
    const int found = find(utf8);
    // A Korean text with an emoji fails as a whole, but the second search finds a code page for
    // its Korean letters.
    return found != 0 || !g_useCharsetCode ? found : find(RemoveUnencodableLetters(utf8));
}

std::string TextFromUtf8(const std::string& utf8) {
    const int found = FindCodePage(utf8), codePage = found == 0 ? g_codePage : found;
    // Bars are escaped before the real code is inserted. The other way round, the real code would
    // be escaped as well.
    const std::string text = EscapeCharsetBars(platform::FromUtf8(utf8, codePage), codePage);
    return codePage == g_codePage ? text : InsertCharsetCode(text, codePage);
}

std::string RemoveCharsetCodes(std::string_view text, int& codePage) {
    codePage = g_codePage;
    if (!HasCharsetCode(text)) return std::string(text);
    // The parts may be in different code pages, so they are joined as UTF-8 before one code page
    // is chosen for all. If none has all the letters, `codePage` stays `g_codePage`.
    const std::string utf8 = TextToUtf8(text);
    if (const int found = FindCodePage(utf8)) codePage = found;
    return platform::FromUtf8(utf8, codePage);
}

std::string RestoreCharsetCodes(const std::string& letters, int codePage) {
    // `TextFromUtf8` chooses the code page anew, so a text edited in another one still gets no
    // code if `g_codePage` has all its letters.
    return codePage == g_codePage ? EscapeCharsetBars(letters, codePage)
                                  : TextFromUtf8(platform::ToUtf8(letters, codePage));
}

std::string TruncateText(std::string_view text, std::size_t bytes, int codePage) {
    std::size_t end = 0;
    while (end < text.size()) {
        const std::size_t next = FindNextLetter(text, end, codePage);
        // With letters of two bytes and a limit of 5, the ends are 2, 4 and 6, so 4 bytes are
        // kept. A code is also kept or dropped as a whole.
        if (next > bytes) break;
        end = next;
    }
    return std::string(text.substr(0, end));
}
