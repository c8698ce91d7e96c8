/*
 * Builds a ZIP archive in memory. One pass over the members fills two buffers, the files and the
 * directory, which is appended at the end with a closing record that tells where it starts.
 */
#include "sample/writers/zip_writer.h"

#include <zlib.h>

#include "core/byte_writer.h"

namespace {

std::string Deflated(const std::string& bytes) {
    std::string packed(bytes.size() + 64, '\0');
    z_stream stream{};
    // Negative window bits produce a raw deflate stream without zlib's header and checksum, as ZIP
    // demands.
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

}  // namespace

std::string WriteZip(const std::vector<ZipMember>& members) {
    StringWriter files, directory;
    for (const ZipMember& member : members) {
        const std::string packed = member.isDeflated ? Deflated(member.bytes) : member.bytes;
        const auto checksum = crc32(0, reinterpret_cast<const Bytef*>(member.bytes.data()),
                                    static_cast<uInt>(member.bytes.size()));
        // Each file has a header before its data, and an entry in the archive's directory. Both contain these
        // fields.
        StringWriter common;
        // Version 20 stands for 2.0, and the zero after the method covers time and date. The
        // checksum is that of the unpacked bytes.
        common.U16(20).U16(0).U16(member.isDeflated ? Z_DEFLATED : 0).U32(0).U32(checksum);
        common.U32(packed.size()).U32(member.bytes.size()).U16(member.name.size()).U16(0);

        // This must be read before the member is appended, because the directory points to the
        // start of its header.
        const std::size_t offset = files.GetBytes().size();
        files.U32(0x04034b50).Bytes(common.GetBytes()).Bytes(member.name).Bytes(packed);
        directory.U32(0x02014b50).U16(20).Bytes(common.GetBytes()).Skip(10).U32(offset).Bytes(member.name);
    }
    // The directory starts where the files end, so this is taken before it is appended.
    const std::size_t offset = files.GetBytes().size();
    files.Bytes(directory.GetBytes()).U32(0x06054b50).U32(0).U16(members.size()).U16(members.size());
    return files.U32(directory.GetBytes().size()).U32(offset).U16(0).GetBytes();
}
