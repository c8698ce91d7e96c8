// Reads the XML files of the configuration and some data tables. Only elements and their texts are read.
#pragma once

#include <deque>
#include <string>
#include <string_view>

class CXMLElement {
public:
    // Return null if there is no element with this name. Unlike in standard XML, a name may be a plain
    // number, such as the id of a skill.
    const CXMLElement* FindChild(std::string_view name) const;
    const CXMLElement* FindNextSibling(std::string_view name) const;

    const std::string& GetName() const { return m_name; }
    // The text of the element itself, without line breaks.
    const std::string& GetText() const { return m_text; }

private:
    friend class CXMLDocument;
    std::string m_name;
    std::string m_text;
    CXMLElement* m_parent = nullptr;
    CXMLElement* m_firstChild = nullptr;
    CXMLElement* m_lastChild = nullptr;
    CXMLElement* m_nextSibling = nullptr;
};

// Owns its elements. Attributes, comments and declarations are skipped. An end tag closes the innermost open
// element, whatever its name. If the text ends inside an element or a tag, the document has no elements at
// all.
class CXMLDocument {
public:
    CXMLDocument() = default;
    CXMLDocument(const CXMLDocument&) = delete;
    CXMLDocument& operator=(const CXMLDocument&) = delete;

    void Parse(const char* begin, const char* end);
    const CXMLElement* FindChild(std::string_view name) const { return m_root.FindChild(name); }

private:
    bool Read(std::string_view text);
    CXMLElement* Add(CXMLElement* parent, std::string_view name);
    void Clear();

    CXMLElement m_root;  // The parent of the outermost elements.
    std::deque<CXMLElement> m_elements;
};
