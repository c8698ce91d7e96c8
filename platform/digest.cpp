/*
 * Computes MD5 with GLib, using a new checksum object for each call, so calls share no state.
 */
#include "platform/digest.h"

#include <glib.h>

namespace platform {

std::array<std::uint8_t, 16> Md5(std::string_view bytes) {
    std::array<std::uint8_t, 16> digest{};
    // GLib reads the buffer's size here and overwrites it with the digest's length.
    gsize length = digest.size();
    GChecksum* checksum = g_checksum_new(G_CHECKSUM_MD5);
    g_checksum_update(checksum, reinterpret_cast<const guchar*>(bytes.data()),
                      static_cast<gssize>(bytes.size()));
    g_checksum_get_digest(checksum, digest.data(), &length);
    g_checksum_free(checksum);
    return digest;
}

}  // namespace platform
