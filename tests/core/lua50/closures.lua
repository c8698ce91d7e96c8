for i=1,1 do local x=i f=function() return x end end
return tostring(f())
