function GetEmotionOrderListSize()
	local size = 0
	for _ in ipairs(EmotionList) do size = size + 1 end
	return size
end

local function Field(index, field, otherwise)
	return ValueOr(ValueOr(EmotionList, index + 1, {}), field, otherwise)
end

function GetEmotionActionByWndIdx(index) return Field(index, 2, -1) end
function GetEmotionMsg(index) return Field(index, 3, "") end
function ReqEmotionByIndex(index) return c_ReqEmotion(Field(index, 1, -1)) end

function GetEmotionAction(emotion)
	for _, entry in ipairs(EmotionList) do
		if entry[1] == emotion then return entry[2] end
	end
	return -1
end

-- Shows the emotion for a typed chat command. Returns -1 if the command is no emotion.
function ReqEmotionByMsgStr(word)
	for _, entry in ipairs(EmotionList) do
		if entry[3] == word then return c_ReqEmotion(entry[1]) end
		for _, other in ipairs(entry[4] or {}) do
			if other == word then return c_ReqEmotion(entry[1]) end
		end
	end
	return -1
end
