function ReqJobName(class) return JobNames[class] end
