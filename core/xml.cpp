/*
 * Turns a text into a tree of elements in a single pass. `Read` cuts the text at each tag, gives
 * the part before it to the innermost open element, and lets `Add` link new elements to their
 * parent and siblings. Searches follow these links. `Parse` clears the document before reading and
 * again after a failure, so that no half-read tree remains.
 */
#include "core/xml.h"

namespace {

// Appends the text of an element. Line breaks are removed, and the three entities replaced by their
// characters.
void AppendText(std::string& text, std::string_view raw) {
    constexpr std::pair<std::string_view, char> kEntities[] = {{"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}};
    // Replaced characters aren't scanned again: "&amp;lt;" becomes "&lt;", not "<". Other entities
    // stay as they are.
    while (!raw.empty()) {
        char c = raw[0];
        std::size_t length = 1;
        for (const auto& [entity, meaning] : kEntities) {
            if (!raw.starts_with(entity)) continue;
            c = meaning;
            length = entity.size();
        }
        if (length > 1 || (c != '\r' && c != '\n')) text += c;
        raw.remove_prefix(length);
    }
}

}  // namespace

const CXMLElement* CXMLElement::FindChild(std::string_view name) const {
    if (m_firstChild == nullptr || m_firstChild->m_name == name) return m_firstChild;
    return m_firstChild->FindNextSibling(name);
}

const CXMLElement* CXMLElement::FindNextSibling(std::string_view name) const {
    const CXMLElement* element = m_nextSibling;
    while (element != nullptr && element->m_name != name) element = element->m_nextSibling;
    return element;
}

void CXMLDocument::Parse(const char* begin, const char* end) {
    Clear();
    if (!Read({begin, end})) Clear();
}

void CXMLDocument::Clear() {
    m_elements.clear();
    m_root = CXMLElement();
}

CXMLElement* CXMLDocument::Add(CXMLElement* parent, std::string_view name) {
    // A deque doesn't move its elements when it grows at the end, so the pointers between them
    // stay valid.
    CXMLElement& element = m_elements.emplace_back();
    element.m_name = name;
    element.m_parent = parent;
    (parent->m_firstChild == nullptr ? parent->m_firstChild : parent->m_lastChild->m_nextSibling) = &element;
    parent->m_lastChild = &element;
    return &element;
}

bool CXMLDocument::Read(std::string_view text) {
    CXMLElement* open = &m_root;
    while (true) {
        const std::size_t tagBegin = text.find('<');
        AppendText(open->m_text, text.substr(0, tagBegin));
        if (tagBegin == std::string_view::npos) return open == &m_root;
        text.remove_prefix(tagBegin + 1);

        const bool isComment = text.starts_with("!--");
        // A comment may contain ">", so only "-->" ends it.
        const std::string_view close = isComment ? "-->" : ">";
        const std::size_t tagEnd = text.find(close);
        if (tagEnd == std::string_view::npos) return false;
        const std::string_view tag = text.substr(0, tagEnd);
        text.remove_prefix(tagEnd + close.size());

        if (isComment || tag.starts_with('!') || tag.starts_with('?')) continue;
        if (tag.starts_with('/')) {
            // The root has no parent, so an end tag without an open element must stop here.
            if (open == &m_root) return false;
            open = open->m_parent;
            continue;
        }
        CXMLElement* element = Add(open, tag.substr(0, tag.find_first_of(" \t\r\n/")));
        // An element such as "<a/>" is complete at once and never becomes the open one.
        if (!tag.ends_with('/')) open = element;
    }
}
